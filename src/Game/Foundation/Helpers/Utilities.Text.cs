namespace DEZidaz;

using System.ComponentModel;
using System.Globalization;
using System.Text.RegularExpressions;

public static partial class Utilities
{
    /// <summary>Replaces a placeholder with a capitalized name. If that ends in s, a following "'s" becomes a mere apostrophe.</summary>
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

    /// <summary>Capitalizes the first letter of a name, which may have been typed in a hurry.</summary>
    public static string Capitalize(string name) => name.Length == 0 ? "" : char.ToUpperInvariant(name[0]) + name[1..];

    /// <summary>True if the text is a single email address.</summary>
    public static bool IsValidEmail(string text) =>
        Regex.IsMatch(
            text.Trim(),
            @"^[-\w+&']+(?:\.[-\w+&']+)*@[-\w]+(?:\.[-\w]+)*\.\w{2,}$",
            RegexOptions.None,
            TimeSpan.FromSeconds(1)
        );

    /// <summary>Parses "(x, y, z)". Components that are missing keep their values.</summary>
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

    /// <summary>Formats seconds as minutes and seconds: "1:05".</summary>
    public static string GetTimerString(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>Unpacks a date: the year is in the lowest 19 bits, the month starts at bit 23, the day at bit 27.</summary>
    public static DateTime IntToDate(int packed) => new(packed & 0x7FFFF, packed >> 23 & 15, (int)((uint)packed >> 27));

    public static int DateToInt(DateTime date) => date.Year | date.Month << 23 | date.Day << 27;

    /// <summary>Number and date formats are the same for all languages, since the program is shipped without culture data.</summary>
    public static CultureInfo GetCultureInfo(string locale) => CultureInfo.GetCultureInfo(locale);

    public static object? ConvertFrom(string text, Type type) =>
        TypeDescriptor.GetConverter(type).ConvertFromInvariantString(text);
}
