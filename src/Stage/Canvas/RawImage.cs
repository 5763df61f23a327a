namespace Zidaz;

/// <summary>Any texture in a rectangle: a camera's picture, a painting, a movie.</summary>
public class RawImage : Graphic
{
    public Texture? Texture
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The part of the texture that is shown, in fractions from the lower left.</summary>
    public Rect Part
    {
        get;
        set => Change(ref field, value);
    } = new(0, 0, 1, 1);

    private protected override int ShownVersion => Texture == null ? -1 : Texture.Version;

    /// <summary>Keeps the texture's proportions within the rectangle.</summary>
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
