namespace Zidaz;

/// <summary>Value of a material property. The shader determines which part is used.</summary>
internal readonly record struct MaterialValue(Color Color, float Number, Texture? Texture)
{
    public static readonly MaterialValue Unset = new(Color.White, 1, null);
}
