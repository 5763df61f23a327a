namespace Zidaz;

/// <summary>Something drawn on a canvas, or only touched there. The game derives its own.</summary>
[Needs(typeof(RectTransform))]
public abstract class Graphic : Component
{
    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Catches pointers within its rectangle, even if it is fully transparent.</summary>
    public bool IsTarget { get; set; }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>The nearest canvas above.</summary>
    public Canvas? Canvas => Owner.GetAbove<Canvas>();

    /// <summary>Draws within the own rectangle; the brush stands at the pivot, y up.</summary>
    protected internal virtual void Draw(CanvasBrush brush) { }

    /// <summary>Whether a screen point inside the rectangle counts as hit.</summary>
    public virtual bool Hits(Vector2 screenPoint) => true;

    /// <summary>Asks for a new picture after a change that the stage can't see.</summary>
    public void Redraw() => Stage.TreeChanged();
}
