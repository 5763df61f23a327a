namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Tween;

/// <summary>Pop-up board that shows one menu at a time, until the child picks something or closes it.</summary>
public class PopupMenus : UI
{
    /// <summary>
    /// Debounce, in seconds: a tap next to the board this soon is the second half of a double tap on the button that opened it. Otherwise
    /// the board would flicker when a child drums on that button.
    /// </summary>
    private const float DoubleTap = .6f;

    public SceneObject _Panel;

    /// <summary>The area around the board; a tap there closes it as well.</summary>
    public UIWidget _Around;

    public event Action? OnClose;

    /// <summary>Raised when the child picks something.</summary>
    public event Action<UIWidget, UI>? OnItemSelected;

    private double mShownAt;

    public MenuBase? pCurrentMenu { get; private set; }

    public void ShowMenu(MenuBase menu)
    {
        SetExclusive();
        pVisible = true;
        pCurrentMenu = menu;
        mShownAt = Clock.Game;
        menu.pVisible = true;
        Tween.ScaleTo(_Panel, new Vector3(.7f), Vector3.One, new TweenParam(.25f, EaseType.EaseOutBack));
    }

    public void ProcessMenuClose()
    {
        if (pCurrentMenu.OrNull() is not { } menu)
            return;
        pCurrentMenu = null;
        RemoveExclusive();
        menu.pVisible = false;
        pVisible = false;
        OnClose?.Invoke();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton || widget == _Around && Clock.Game >= mShownAt + DoubleTap)
            ProcessMenuClose();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null)
            OnItemSelected?.Invoke(widget, fromUI);
    }
}
