namespace Zidaz;

/// <summary>Any texture in a rectangle: a camera's picture, a painting, a movie.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part of the texture that is shown, in fractions from the lower left.</summary>
    public Rect Part { get; set; } = new(0, 0, 1, 1);
}
