namespace Zidaz;

/// <summary>Something drawn on a canvas, or only touched there. The game derives its own.</summary>
[Needs(typeof(RectTransform))]
public abstract class Graphic : Component
{
    /// <summary>Units on the screen: whoever goes further in a picture is on its way somewhere.</summary>
    internal const float Step = 6;

    private (Matrix4x4 Place, Vector2 Size) mLastPlace;
    private (Color Color, float Part) mLastLook;
    private int mLastPicture;
    private int mLastVersion;

    public virtual Color Color
    {
        get;
        set => Picture.Change(ref field, value);
    } = Color.White;

    /// <summary>Catches pointers within its rectangle, even if it is fully transparent.</summary>
    public bool IsTarget { get; set; }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The nearest canvas above.</summary>
    public Canvas? Canvas => Owner.GetAbove<Canvas>();

    /// <summary>What a selectable multiplies the colour with.</summary>
    internal Color Tint
    {
        get;
        set => Picture.Change(ref field, value);
    } = Color.White;

    /// <summary>Its drawing threw something before.</summary>
    internal bool HasFailed { get; set; }

    /// <summary>Another number whenever it would be drawn in another way or at another place.</summary>
    internal int Look { get; private set; } = 1;

    /// <summary>All that it may touch, from the pivot, y down.</summary>
    internal virtual SkiaSharp.SKRect Reach => CanvasBrush.Flip(Rect.Rect);

    /// <summary>How much of it is drawn.</summary>
    private protected virtual float ShownPart => 1;

    /// <summary>The version of what it shows; -1 if that is gone.</summary>
    private protected virtual int ShownVersion => 0;

    /// <summary>Draws within the own rectangle; the brush stands at the pivot, y up.</summary>
    protected internal virtual void Draw(CanvasBrush brush) { }

    /// <summary>Whether a screen point inside the rectangle counts as hit.</summary>
    public virtual bool Hits(Vector2 screenPoint) => true;

    /// <summary>Compares with the last picture of its canvas: whether it stands where it stood, and whether it looks the same, too. New ones do.</summary>
    internal (bool Stands, bool Stays) Compare(in Matrix4x4 place, Color color, int picture)
    {
        var nowPlace = (place, Rect.Size);
        var nowLook = (color, ShownPart);
        var isNew = mLastPicture != picture - 1;
        var stands = isNew || nowPlace == mLastPlace;
        var stays = stands && (isNew || nowLook == mLastLook);
        if (!stands && Vector3.Distance(place.Translation, mLastPlace.Place.Translation) > Step)
            Picture.LastJourney = Clock.Tick;
        if (isNew || !stays || mLastVersion != ShownVersion)
            Look++;
        mLastPlace = nowPlace;
        mLastLook = nowLook;
        mLastPicture = picture;
        mLastVersion = ShownVersion;
        // Once it has come to rest, it is drawn sharply.
        if (!stands)
            Picture.Change();
        return (stands, stays);
    }

    /// <summary>Asks for a new picture after a change that the stage can't see.</summary>
    public void Redraw()
    {
        Look++;
        Picture.Change();
    }

    /// <summary>Writes a value that shows.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    protected override void OnEnable() => Picture.Change();

    protected override void OnDisable() => Picture.Change();
}
