namespace DEZidaz;

using System.ComponentModel;
using System.Globalization;
using System.Text.RegularExpressions;

public static partial class Utilities
{
    /// <summary>Puts a name in place of a placeholder, capitalised; "'s" after a name in s becomes a bare apostrophe.</summary>
    public static string ReplaceText(string sourceText, string replaceText, string replaceWithText)
    {
        var at = sourceText.IndexOf(replaceText, StringComparison.OrdinalIgnoreCase);
        if (at < 0)
            return sourceText;
        var after = at + replaceText.Length;
        if (
            after + 2 <= sourceText.Length
            && sourceText.Substring(after, 2).Equals("'s", StringComparison.OrdinalIgnoreCase)
            && replaceWithText.EndsWith("s", StringComparison.OrdinalIgnoreCase)
        )
            sourceText = sourceText.Remove(after + 1, 1);
        return sourceText.Replace(replaceText, Capitalize(replaceWithText));
    }

    /// <summary>A name as a child learns to read it, also if it was typed in a hurry.</summary>
    public static string Capitalize(string name) => name.Length == 0 ? "" : char.ToUpperInvariant(name[0]) + name[1..];

    /// <summary>One address, and nothing beside it.</summary>
    public static bool IsValidEmail(string text) =>
        Regex.IsMatch(
            text.Trim(),
            @"^[-\w+&']+(?:\.[-\w+&']+)*@[-\w]+(?:\.[-\w]+)*\.\w{2,}$",
            RegexOptions.None,
            TimeSpan.FromSeconds(1)
        );

    /// <summary>Reads "(x, y, z)"; components without a part stay as they were.</summary>
    public static void Vector3FromString(string text, ref Vector3 vector)
    {
        var parts = text.Replace("(", "").Replace(")", "").Split(',');
        for (var i = 0; i < Math.Min(parts.Length, 3); i++)
            vector[i] = float.Parse(parts[i], CultureInfo.InvariantCulture);
    }

    public static bool GetVector3FromString(string text, out Vector3 vector)
    {
        vector = default;
        var parts = text.Split(',');
        var read = new Vector3();
        if (parts.Length < 3)
            return false;
        for (var i = 0; i < 3; i++)
        {
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out var value))
                return false;
            read[i] = value;
        }
        vector = read;
        return true;
    }

    public static string RemoveCharFromStr(string text, params char[] characters) =>
        string.Concat(text.Where(c => !characters.Contains(c)));

    /// <summary>Minutes and seconds, "1:05".</summary>
    public static string GetTimerString(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>From a packed date: the year in the lowest 19 bits, the month from bit 23, the day from bit 27.</summary>
    public static DateTime IntToDate(int packed) => new(packed & 0x7FFFF, packed >> 23 & 15, (int)((uint)packed >> 27));

    public static int DateToInt(DateTime date) => date.Year | date.Month << 23 | date.Day << 27;

    /// <summary>Its forms of numbers and dates are the same for every language: the program brings no tables of them.</summary>
    public static CultureInfo GetCultureInfo(string locale) => CultureInfo.GetCultureInfo(locale);

    public static object? ConvertFrom(string text, Type type) =>
        TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
}
