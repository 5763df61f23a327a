namespace Zidaz;

/// <summary>
/// Base class of controls such as buttons and sliders: tints a graphic when it is hovered, pressed or disabled. If the
/// component itself is disabled, the graphic has its normal color.
/// </summary>
[Needs(typeof(RectTransform))]
public class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    private bool mIsOver;
    private bool mIsPressed;

    public bool Interactable
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>Graphic that shows the state. It is tinted by multiplication, so its own color can still be changed.</summary>
    public Graphic? Target
    {
        get;
        set
        {
            if (field != null)
                field.Tint = Color.White;
            Set(ref field, value);
        }
    }

    public Color Normal
    {
        get;
        set => Set(ref field, value);
    } = Color.White;

    public Color Highlighted
    {
        get;
        set => Set(ref field, value);
    } = Color.White;

    public Color Pressed
    {
        get;
        set => Set(ref field, value);
    } = new(.86f, .86f, .86f);

    public Color Disabled
    {
        get;
        set => Set(ref field, value);
    } = new(.78f, .78f, .78f, .6f);

    public virtual void OnPointerEnter(PointerEvent e) => Set(ref mIsOver, true);

    public virtual void OnPointerExit(PointerEvent e) => Set(ref mIsOver, false);

    public virtual void OnPointerDown(PointerEvent e) => Set(ref mIsPressed, true);

    public virtual void OnPointerUp(PointerEvent e) => Set(ref mIsPressed, false);

    protected override void OnEnable() => ShowState();

    protected override void OnDisable()
    {
        mIsOver = mIsPressed = false;
        ShowState();
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        ShowState();
    }

    private void ShowState()
    {
        if (Target == null)
            return;
        Target.Tint =
            !IsActive ? Normal
            : !Interactable ? Disabled
            : mIsPressed ? Pressed
            : mIsOver ? Highlighted
            : Normal;
    }
}
