namespace Zidaz;

/// <summary>Base class of everything that is drawn on a canvas or reacts to pointers there.</summary>
[Needs(typeof(RectTransform))]
public abstract class Graphic : Component
{
    /// <summary>Screen units per frame above which a movement counts as traveling somewhere, not as an idle animation.</summary>
    internal const float Step = 6;

    private (Matrix4x4 Place, Vector2 Size) mLastPlace;
    private (Color Color, float Part) mLastLook;
    private int mLastPicture;
    private int mLastVersion;

    public virtual Color Color
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Color.White;

    /// <summary>True if the graphic receives pointer events within its rectangle, even if it is fully transparent.</summary>
    public bool IsTarget { get; set; }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The nearest canvas above this object, or null.</summary>
    public Canvas? Canvas => Owner.GetAbove<Canvas>();

    /// <summary>Multiplied with the color. Set by the control that this graphic belongs to.</summary>
    internal Color Tint
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = Color.White;

    /// <summary>True if drawing has thrown an exception before.</summary>
    internal bool HasFailed { get; set; }

    /// <summary>Changes whenever the graphic would be drawn differently or in another place. Used to detect changed areas.</summary>
    internal int AppearanceVersion { get; private set; } = 1;

    /// <summary>Bounds of everything that is drawn, from the pivot, with y down.</summary>
    internal virtual SkiaSharp.SKRect DrawnBounds => CanvasBrush.Flip(Rect.Rect);

    /// <summary>Fraction of the graphic that is drawn.</summary>
    private protected virtual float ShownPart => 1;

    /// <summary>Version of the content (the texture), or -1 if it has been destroyed.</summary>
    private protected virtual int ShownVersion => 0;

    /// <summary>Draws the graphic within its rectangle. The origin is the pivot, and y points up.</summary>
    protected internal virtual void Draw(CanvasBrush brush) { }

    /// <summary>Returns true if a screen point inside the rectangle counts as a hit.</summary>
    public virtual bool Hits(Vector2 screenPoint) => true;

    /// <summary>Compares with the last frame of its canvas: whether the graphic hasn't moved, and also looks the same. True for new ones.</summary>
    internal (bool Stands, bool Stays) Compare(in Matrix4x4 place, Color color, int picture)
    {
        var nowPlace = (place, Rect.Size);
        var nowLook = (color, ShownPart);
        var isNew = mLastPicture != picture - 1;
        var stands = isNew || nowPlace == mLastPlace;
        var stays = stands && (isNew || nowLook == mLastLook);
        if (!stands && Vector3.Distance(place.Translation, mLastPlace.Place.Translation) > Step)
            FramePainter.LastWidgetMovement = Clock.Tick;
        if (isNew || !stays || mLastVersion != ShownVersion)
            AppearanceVersion++;
        mLastPlace = nowPlace;
        mLastLook = nowLook;
        mLastPicture = picture;
        mLastVersion = ShownVersion;
        // Requests another frame, in which it is drawn sharply if it has stopped moving.
        if (!stands)
            FramePainter.Invalidate();
        return (stands, stays);
    }

    /// <summary>Requests a new frame after a change that the engine can't detect itself.</summary>
    public void Redraw()
    {
        AppearanceVersion++;
        FramePainter.Invalidate();
    }

    /// <summary>Sets a field that affects the appearance, and redraws if its value has changed.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    protected override void OnEnable() => FramePainter.Invalidate();

    protected override void OnDisable() => FramePainter.Invalidate();
}
