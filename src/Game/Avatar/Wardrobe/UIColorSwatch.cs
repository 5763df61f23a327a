/*
 * Lets a color be picked from the button's picture while a pointer is pressed on it. The pointer
 * callbacks only record the state of the touch; Update does the picking, in ticks in which the
 * pointer is both down and over the field, and reports a new color through the setter of
 * pSelectedColor. Initialize has to run first, since it takes the picture and its size; without a
 * picture, GetColorAt returns the present color.
 */
namespace DEZidaz;

/// <summary>Color field: a picture from which a color is picked by pressing and dragging.</summary>
public class UIColorSwatch : UIButton
{
    /// <summary>Marks the picked point.</summary>
    public RectTransform? _ColorPointer;

    /// <summary>Called whenever the picked color changes.</summary>
    public Action<Color>? OnColorSelected;

    private bool mPointerDown;

    // True until a new touch has reported its color, which it does even if that is the old one: another color may have been chosen
    // elsewhere.
    private bool mIsNewTouch;
    private bool mIsPointerHovering;
    /// <summary>
    /// Event of the last press or entry, whose position Update reads in later ticks. Null once the
    /// pointer is released.
    /// </summary>
    private PointerEvent? mLastPointerEventData;
    private Color mSelectedColor;
    private Texture? mPicture;
    private (int Width, int Height) textureSize;

    public Color pSelectedColor
    {
        get => mSelectedColor;
        set
        {
            // An equal color isn't reported, so a finger that rests on one spot doesn't raise the
            // event in every tick.
            if (mSelectedColor == value)
                return;
            mSelectedColor = value;
            OnColorSelected?.Invoke(value);
        }
    }

    public override void Initialize(UI? parentUI, UIWidget? parentWidget)
    {
        base.Initialize(parentUI, parentWidget);
        mPicture = pIconTexture.OrNull() ?? pIconSprite.OrNull()?.Texture;
        if (mPicture != null)
            textureSize = (mPicture.Width, mPicture.Height);
        if (_ColorPointer != null)
        {
            // With both anchors in the lower left corner, the pointer's position counts from
            // there, so that half the size is the middle in ResetColor.
            _ColorPointer.AnchorMin = Vector2.Zero;
            _ColorPointer.AnchorMax = Vector2.Zero;
            _ColorPointer.Pivot = new Vector2(.5f, .5f);
        }
        ResetColor();
    }

    /// <summary>Returns the color of a pixel of the picture, counted from its lower left corner.</summary>
    public Color GetColorAt(Vector2 point) =>
        mPicture == null
            ? mSelectedColor
            : mPicture.GetPixel(
                Math.Min((int)point.X, textureSize.Width - 1),
                Math.Min((int)point.Y, textureSize.Height - 1)
            );

    public void ResetColor()
    {
        if (_ColorPointer != null)
            _ColorPointer.AnchoredPosition = pRectTransform!.Size / 2;
        pSelectedColor = GetColorAt(new Vector2(textureSize.Width / 2, textureSize.Height / 2));
    }

    public override void OnPointerDown(PointerEvent eventData)
    {
        base.OnPointerDown(eventData);
        // A press counts only if the button can be used. Unlike ||, |= calls Follow even if the
        // flag is already set, so the stored event is renewed.
        mPointerDown |= Follow(eventData);
        mIsNewTouch = mPointerDown;
    }

    public override void OnPointerUp(PointerEvent eventData)
    {
        base.OnPointerUp(eventData);
        // The hovering flag is kept, so that a new press on the field works without the pointer
        // entering again.
        mPointerDown = false;
        mLastPointerEventData = null;
    }

    public override void OnPointerEnter(PointerEvent eventData)
    {
        base.OnPointerEnter(eventData);
        mIsPointerHovering |= Follow(eventData);
    }

    public override void OnPointerExit(PointerEvent eventData)
    {
        base.OnPointerExit(eventData);
        // The press is kept, so a finger that slides out and back in goes on picking.
        mIsPointerHovering = false;
    }

    protected override void Update()
    {
        base.Update();
        if (!mPointerDown || !mIsPointerHovering || mLastPointerEventData is not { } pointer || pParentUI == null)
            return;
        var canvas = pParentUI.pCanvas!;
        var at = new Vector3(pointer.Position, 0);
        // The normalized point times the size gives the pixel. At the right edge of a picture 256
        // pixels wide, 1 * 256 = 256, which GetColorAt limits to 255, the last column.
        var color = GetColorAt(
            UIUtility.ScreenPointToLocalNormalized(pRectTransform!, canvas, at)
                * new Vector2(textureSize.Width, textureSize.Height)
        );
        // The setter below ignores an equal color, so a new touch on the old color is reported
        // here, and a different color there; either way, it is reported once.
        if (mIsNewTouch && color == mSelectedColor)
            OnColorSelected?.Invoke(color);
        mIsNewTouch = false;
        pSelectedColor = color;
        if (_ColorPointer != null)
            _ColorPointer.AnchoredPosition = UIUtility.ScreenToLocalPoint(pRectTransform!, canvas, at);
    }

    private bool Follow(PointerEvent pointer)
    {
        if (!pInteractableInHierarchy)
            return false;
        mLastPointerEventData = pointer;
        return true;
    }
}
