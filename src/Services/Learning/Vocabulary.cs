namespace Zidaz.Services;

using System.Globalization;

/// <summary>
/// Things that questions are made of: "cat" is a picture, "happy-zoe" another one of the same word, "=cat" the written word, "3*cat" and
/// "dots:3" are cards to be drawn.
/// </summary>
internal sealed class Vocabulary(Curriculum curriculum)
{
    private static readonly Dictionary<string, string> Signs = new()
    {
        ["+"] = "plus",
        ["-"] = "minus",
        ["×"] = "times",
        ["="] = "equals",
    };

    private readonly Dictionary<string, TableRow> mWords = curriculum.Table("words").ToDictionary(row => row["word"]);

    public static bool IsWritten(string thing) => thing.StartsWith('=');

    /// <summary>What a card says: "=cat" is "cat", and "==" an equals sign.</summary>
    public static string Read(string thing) => IsWritten(thing) ? thing[1..] : thing;

    public bool IsWord(string thing) => mWords.ContainsKey(thing);

    public bool HasPicture(string word) => mWords.TryGetValue(word, out var row) && row["picture"] == "yes";

    /// <summary>The written form of a word; everything else stays.</summary>
    public string Written(string thing) => IsWord(thing) ? "=" + thing : thing;

    /// <summary>A written word as the list has it: "Monday", but "the" for "The".</summary>
    public string? WordOf(string text) =>
        IsWord(text) ? text
        : IsWord(text.ToLowerInvariant()) ? text.ToLowerInvariant()
        : null;

    /// <summary>The words for a condition such as "step=1-2,picture=yes".</summary>
    public IEnumerable<string> Fitting(string condition)
    {
        var parts = condition.Split(',').Select(part => part.Split('=')).ToArray();
        return mWords
            .Values.Where(row => Array.TrueForAll(parts, part => Fits(row[part[0]], part[1])))
            .Select(row => row["word"]);
    }

    /// <summary>All things that a cell names, "?rhyme=at" (picture words that fit) and "=?rhyme=at" (the same written) included.</summary>
    public IEnumerable<string> Things(string cell) =>
        cell.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .SelectMany<string, string>(item =>
                item.StartsWith("=?", StringComparison.Ordinal) ? Fitting(item[2..]).Select(word => "=" + word)
                : item.StartsWith('?') ? Fitting(item[1..] + ",picture=yes")
                : [item]
            );

    /// <summary>The voice that names a thing; null for what the child counts or works out.</summary>
    public string? VoiceOf(string thing)
    {
        if (!IsWritten(thing))
        {
            var (kind, value) = Cards.Split(thing);
            return kind is "shape" or "colour" ? $"{kind}-{value.Split('.')[0]}"
                : IsWord(thing) ? "word-" + thing
                : IsWord(thing.Split('-')[0]) ? "word-" + thing.Split('-')[0]
                : null;
        }
        // The last word of a sentence has its full stop.
        var text = thing[1..].TrimEnd('.');
        if (text.All(char.IsAsciiDigit))
            return "number-" + text;
        if (text.Length == 1 && char.IsLetter(text[0]) && text != "I")
            return "letter-" + text.ToLowerInvariant();
        if (Signs.TryGetValue(text, out var sign))
            return "sign-" + sign;
        return WordOf(text) is { } word
            ? mWords[word]["category"] switch
            {
                "days" => "day-",
                "months" => "month-",
                _ => "word-",
            } + word.ToLowerInvariant()
            : null;
    }

    private static bool Fits(string cell, string value) =>
        cell == value
        || value.Split('-') is [var low, var high]
            && Number(cell) is { } number
            && Number(low) <= number
            && number <= Number(high);

    private static int? Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
