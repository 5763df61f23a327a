namespace DEZidaz.Pet;

using DEZidaz.Graphics;

/// <summary>Composes a coat texture on the CPU: each color through its mask, then highlights and shadows.</summary>
public static class CoatPainter
{
    /// <summary>Returns null if there is no base texture.</summary>
    public static Texture? Paint(
        Texture? inBase,
        Color[] inColors,
        Texture[] inMasks,
        Texture? inLights,
        Texture? inShades
    )
    {
        if (inBase == null)
            return null;
        var coat = new Bitmap(new Texture(inBase.Width, inBase.Height, mipmaps: true));
        Lay(new Bitmap(inBase), coat, BlendOp.REPLACE, BlendOp.REPLACE);
        var tint = new Bitmap("color", inBase.Width, inBase.Height, false, Color.White);
        for (var i = 0; i < Math.Min(inMasks.Length, inColors.Length); i++)
        {
            tint.Clear(inColors[i]);
            Lay(new Bitmap(inMasks[i]), tint, BlendOp.NONE, BlendOp.REPLACE);
            Lay(tint, coat, BlendOp.USEALPHA, BlendOp.NONE);
        }
        if (inLights != null)
            Lay(new Bitmap(inLights), coat, BlendOp.OVERLAY, BlendOp.NONE);
        if (inShades != null)
            Lay(new Bitmap(inShades), coat, BlendOp.MULTIPLY, BlendOp.NONE);
        coat.Apply(true);
        return coat.GetTexture();
    }

    /// <summary>Blends one bitmap over the whole of another.</summary>
    public static void Lay(Bitmap inAbove, Bitmap inBelow, BlendOp inColor, BlendOp inAlpha)
    {
        inAbove.SetBlendMode(inColor, inAlpha, RepeatMode.STAMP);
        inAbove.BlitTo(
            inBelow,
            new Rect(0, 0, inAbove._Width, inAbove._Height),
            new Rect(0, 0, inBelow._Width, inBelow._Height)
        );
    }
}
