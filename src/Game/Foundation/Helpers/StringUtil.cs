namespace DEZidaz;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>Parsing, word wrap and other helpers for text.</summary>
public static class StringUtil
{
    /// <summary>Letters of the alphabet, each followed by its accented variants.</summary>
    private static readonly string[] Alike =
    [
        "aàáâãäåāăąæảạắằẳẵặấầẩẫậ",
        "cçćĉċč",
        "dďđð",
        "eèéêëēĕėęěəẻẽẹếềểễệ",
        "gĝğġģ",
        "hĥħ",
        "iìíîïĩīĭįıİĳỉị",
        "jĵ",
        "kķĸ",
        "lĺļľŀł",
        "nñńņňŉŋ",
        "oòóôõöøōŏőœơỏọốồổỗộớờởỡợ",
        "rŕŗř",
        "sśŝşšșß",
        "tţťțŧþ",
        "uùúûüũūŭůűųưủụứừửữự",
        "wŵẁẃẅ",
        "yýÿŷỳỷỹỵ",
        "zźżž",
    ];

    /// <summary>Parses an integer, a fraction, a flag, text or a date. Returns the default value if that fails.</summary>
    public static T Parse<T>(this string? text, T defaultValue)
    {
        object? value = defaultValue switch
        {
            _ when text == null => null,
            int => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null,
            float => float.TryParse(text, CultureInfo.InvariantCulture, out var fraction) ? fraction : null,
            bool => text.ToLowerInvariant() switch
            {
                "t" or "1" or "true" => true,
                "f" or "0" or "false" => false,
                _ => null,
            },
            DateTime => DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time) ? time : null,
            _ => typeof(T) == typeof(string) ? text : null,
        };
        return value is T parsed ? parsed : defaultValue;
    }

    /// <summary>Wraps text at spaces, or inside words that are too long. Unless it fits on one line, each ends with a line feed.</summary>
    public static string Wordwrap(this string text, int lineLength)
    {
        lineLength = Math.Max(lineLength, 1);
        if (text.Length <= lineLength)
            return text;
        var result = new StringBuilder();
        var rest = text;
        while (rest.Length > lineLength)
        {
            var blank = rest.LastIndexOf(' ', lineLength);
            result.Append(rest[..(blank < 0 ? lineLength : blank)].TrimStart(' ')).Append('\n');
            rest = rest[(blank < 0 ? lineLength : blank + 1)..];
        }
        return result.Append(rest.TrimStart(' ')).Append('\n').ToString();
    }

    public static int CountLines(this string text) => text.Count(c => c == '\n') + 1;

    public static bool ValidateUsingRegex(this string input, string pattern) =>
        Regex.IsMatch(input, pattern, RegexOptions.None, TimeSpan.FromSeconds(1));

    /// <summary>Returns the first of several given names: "Anna" for both "Anna-Lena" and "Anna Lena".</summary>
    public static string FirstPart(this string name) =>
        name.Split([' ', '-'], StringSplitOptions.RemoveEmptyEntries) is [var first, ..] ? first : name;

    /// <summary>Returns the letter without its accent: "e" for "ë".</summary>
    public static char PlainLetter(char letter)
    {
        letter = char.ToLowerInvariant(letter);
        return Array.Find(Alike, letters => letters.Contains(letter)) is { } found ? found[0] : letter;
    }

    public static string TrimUsingRegex(this string input, string pattern) =>
        Regex.Replace(input, pattern, "", RegexOptions.None, TimeSpan.FromSeconds(1));
}
