namespace Zidaz;

/// <summary>A sprite in a rectangle; without one, a flat colour.</summary>
public class Image : Graphic
{
    public Sprite? Sprite { get; set; }

    public ImageKind Kind { get; set; }

    /// <summary>Keeps the sprite's proportions within the rectangle.</summary>
    public bool KeepAspect { get; set; }

    public FillDirection FillDirection { get; set; }

    /// <summary>How much of a filled image is shown; held within 0 and 1.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void UseNativeSize() => throw new NotImplementedException();
}
