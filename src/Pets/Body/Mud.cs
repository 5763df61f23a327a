namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>The less clean a pet is, the more mud lies over its coat: four layers, changed at each quarter.</summary>
internal static class Mud
{
    public const int Layers = 4;

    private const int CoatSize = 256;

    /// <summary>-1 above three quarters, 3 when nothing is clean any more.</summary>
    public static int LayerOf(float cleanness) => (int)((1 - Math.Clamp(cleanness, 0, 1)) * Layers) - 1;

    /// <summary>A coat of plain colours has no texture: the mud lies on white, which changes none of them.</summary>
    public static Texture MakePlainCoat()
    {
        var plain = new Texture(CoatSize, CoatSize, mipmaps: true);
        plain.Pixels.Fill(Color.White);
        plain.Apply();
        return plain;
    }

    /// <param name="mud">Null for a clean coat.</param>
    /// <param name="shown">Takes the coat and what lies on it.</param>
    public static void Lay(Bitmap coat, Bitmap? mud, Bitmap shown)
    {
        CoatPainter.Lay(coat, shown, BlendOp.REPLACE, BlendOp.REPLACE);
        if (mud != null)
            CoatPainter.Lay(mud, shown, BlendOp.USEALPHA, BlendOp.NONE);
        shown.Apply(true);
    }
}
