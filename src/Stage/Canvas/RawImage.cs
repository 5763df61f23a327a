namespace Zidaz;

/// <summary>Shows any texture: the image of a camera, a painting or a film.</summary>
public class RawImage : Graphic
{
    public Texture? Texture
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Visible part of the texture, in fractions from its lower left corner.</summary>
    public Rect Part
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, 1, 1);

    private protected override int ShownVersion => Texture == null ? -1 : Texture.Version;

    /// <summary>Preserves the aspect ratio of the texture within the rectangle.</summary>
    public bool KeepAspect
    {
        get;
        set => Change(ref field, value);
    }

    protected internal override void Draw(CanvasBrush brush)
    {
        if (Texture == null)
            brush.Fill(Rect.Rect);
        else
            brush.Draw(
                Texture,
                Part,
                KeepAspect ? Image.Fit(Rect.Rect, new Vector2(Texture.Width, Texture.Height) * Part.Size) : Rect.Rect
            );
    }
}
