namespace Zidaz;

/// <summary>A named value of a material; which part counts, the shader knows.</summary>
internal readonly record struct MaterialValue(Color Color, float Number, Texture? Texture)
{
    public static readonly MaterialValue Unset = new(Color.White, 1, null);
}
