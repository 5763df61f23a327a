namespace Zidaz;

using System.Runtime.InteropServices;

/// <summary>Pixel of a texture: RGBA with one byte per channel.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Color32(byte R, byte G, byte B, byte A = 255)
{
    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);

    public static implicit operator Color32(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255 + .5f, 0, 255);
}
