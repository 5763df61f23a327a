namespace DEZidaz;

using System.Globalization;
using System.Security.Cryptography;
using System.Text;

public static partial class Utilities
{
    /// <summary>Returns the MD5 hash as 32 lower-case hexadecimal digits.</summary>
    public static string GetMd5Hash(string input) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(input)));

    /// <summary>Returns the color tag for rich text: "[RRGGBB]".</summary>
    public static string GetMBUIColorString(Color color) =>
        "["
        + HexUtil.FloatToHex(Math.Clamp(color.R, 0, 1) * 255)
        + HexUtil.FloatToHex(Math.Clamp(color.G, 0, 1) * 255)
        + HexUtil.FloatToHex(Math.Clamp(color.B, 0, 1) * 255)
        + "]";

    /// <summary>Parses "r,g,b" or "r,g,b,a" with components from 0 to 1. Returns false, and black, if that fails.</summary>
    public static bool GetColorFromString(string text, out Color color)
    {
        color = Color.Black;
        var parts = text.Split(',');
        var values = new float[4];
        values[3] = 1;
        if (parts.Length < 3)
            return false;
        for (var i = 0; i < Math.Min(parts.Length, 4); i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out values[i]))
                return false;
        color = new Color(values[0], values[1], values[2], values[3]);
        return true;
    }

    public static string GetStringRepresentation(Color color) =>
        string.Create(CultureInfo.InvariantCulture, $"{color.R},{color.G},{color.B},{color.A}");
}
