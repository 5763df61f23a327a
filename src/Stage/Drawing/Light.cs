namespace Zidaz;

/// <summary>The first active one is the sun; it shines along its forward axis.</summary>
public sealed class Light : Component
{
    public Color Color { get; set; } = Color.White;

    public float Strength { get; set; } = 1;

    public bool HasShadows { get; set; } = true;
}
