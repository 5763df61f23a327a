namespace DEZidaz;

using System.Globalization;

/// <summary>Conversion of numbers and colors to hexadecimal text and back.</summary>
public static class HexUtil
{
    /// <summary>Returns 0 if the text isn't a 32-bit number.</summary>
    public static int HexToInt(string text) =>
        int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>Returns at least two digits.</summary>
    public static string IntToHex(int value) => value.ToString("X2", CultureInfo.InvariantCulture);

    /// <summary>Rounds to the nearest integer; halves to the even one.</summary>
    public static string FloatToHex(float value) => IntToHex(Convert.ToInt32(value));

    /// <summary>Returns the color as RRGGBBAA.</summary>
    public static string ColorToHex(Color color) => ColorToHexNoAlpha(color) + FloatToHex(color.A * 255);

    public static string ColorToHexNoAlpha(Color color) =>
        FloatToHex(color.R * 255) + FloatToHex(color.G * 255) + FloatToHex(color.B * 255);

    /// <summary>Parses RRGGBBAA. Returns false, and white, unless the text has eight characters.</summary>
    public static bool HexToColor(string text, out Color color)
    {
        color = Color.White;
        if (text.Length != 8)
            return false;
        color = new Color(Part(0), Part(2), Part(4), Part(6));
        return true;

        float Part(int at) => HexToInt(text.Substring(at, 2)) / 255f;
    }

    /// <summary>Converts decimal components, such as "255, 0, 0". Without an alpha component, the color is opaque.</summary>
    public static string ColorStringToHex(string text)
    {
        var parts = text.Split(',');
        if (parts.Length is not (3 or 4))
            return "";
        var hex = string.Concat(parts.Select(part => IntToHex(int.Parse(part.Trim(), CultureInfo.InvariantCulture))));
        return parts.Length == 3 ? hex + "FF" : hex;
    }
}
