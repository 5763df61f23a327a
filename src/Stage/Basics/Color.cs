namespace Zidaz;

using System.Globalization;

/// <summary>Color in sRGB with red, green, blue and alpha from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Grey = new(.5f, .5f, .5f);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, .92f, .016f);

    /// <summary>How bright the color looks, from 0 to 1.</summary>
    public readonly float Brightness => .3f * R + .59f * G + .11f * B;

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color operator *(Color a, float f) => new(a.R * f, a.G * f, a.B * f, a.A * f);

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static Color operator -(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);

    /// <summary>Linear interpolation between two colors. The fraction is clamped to 0..1.</summary>
    public static Color Lerp(Color a, Color b, float fraction) => a + (b - a) * Math.Clamp(fraction, 0, 1);

    public readonly Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA" (the # is optional), or "r,g,b" or "r,g,b,a" as numbers from 0 to 1.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (string.IsNullOrWhiteSpace(text))
            return false;
        text = text.Trim();
        if (text.Contains(','))
        {
            var parts = text.Split(',');
            Span<float> values = [1, 1, 1, 1];
            if (parts.Length is not (3 or 4))
                return false;
            for (var i = 0; i < parts.Length; i++)
                if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out values[i]))
                    return false;
            color = new Color(values[0], values[1], values[2], values[3]);
            return true;
        }
        if (!TryReadArgb(text.TrimStart('#'), out var bits))
            return false;
        color = FromArgb(bits);
        return true;
    }

    public override readonly string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    internal readonly uint ToArgb() => (uint)Byte(A) << 24 | (uint)Byte(R) << 16 | (uint)Byte(G) << 8 | Byte(B);

    /// <summary>Parses hexadecimal RRGGBB or RRGGBBAA into 0xAARRGGBB.</summary>
    internal static bool TryReadArgb(ReadOnlySpan<char> text, out uint bits)
    {
        if (
            text.Length is not (6 or 8)
            || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out bits)
        )
        {
            bits = 0;
            return false;
        }
        bits = text.Length == 6 ? bits | 255u << 24 : BitOperations.RotateRight(bits, 8);
        return true;
    }

    internal static Color FromArgb(uint bits) =>
        new((bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f, (bits >> 24) / 255f);

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255 + .5f, 0, 255);
}
