namespace Zidaz;

/// <summary>Renders a sprite in the world, with its pivot at the object's position.</summary>
public sealed class SpriteRenderer : FlatRenderer
{
    public Sprite? Sprite
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Color of the first material ("_Color").</summary>
    public Color Color
    {
        get => FirstColor;
        set => FirstColor = value;
    }

    public override Bounds WorldBox =>
        (Sprite == null ? default : new Bounds(new Vector3(Rect.Center, 0), new Vector3(Rect.Size, 0))).Transformed(
            Transform.World
        );

    /// <summary>Rectangle of the sprite in local space.</summary>
    internal Rect Rect
    {
        get
        {
            var size = Sprite!.Size / Sprite.PixelsPerUnit;
            return new Rect(-Sprite.Pivot.X * size.X, -Sprite.Pivot.Y * size.Y, size.X, size.Y);
        }
    }
}
