namespace Zidaz.Services;

using System.Globalization;

/// <summary>
/// Vocabulary, and the names of things in questions: "cat" is a picture, "happy-zoe" another one for the same word, "=cat" the written
/// word, and "3*cat" and "dots:3" are cards to be drawn.
/// </summary>
internal sealed class Vocabulary(Curriculum curriculum)
{
    /// <summary>Voice clip for a letter that has no sound of its own.</summary>
    private const string Silence = "breath";

    private static readonly Dictionary<string, string> Signs = new()
    {
        ["+"] = "plus",
        ["-"] = "minus",
        ["×"] = "times",
        ["="] = "equals",
    };

    private readonly Dictionary<string, TableRow> mWords = curriculum.Table("words").ToDictionary(row => row["word"]);

    public static bool IsWritten(string thing) => thing.StartsWith('=');

    /// <summary>
    /// Returns the text on a card: "cat" for "=cat", and an equals sign for "==". The hyphen of "=7-3" becomes a minus sign, which is as wide
    /// as the other signs.
    /// </summary>
    public static string TextOf(string thing) =>
        !IsWritten(thing) ? thing
        : thing.Any(char.IsLetter) ? thing[1..]
        : thing[1..].Replace('-', '−');

    public bool IsWord(string thing) => mWords.ContainsKey(thing);

    /// <summary>True for the picture of a person, such as a baby, or of a child's face, such as "happy-zoe".</summary>
    public bool IsPerson(string thing) =>
        mWords.TryGetValue(thing.Split('-')[0], out var word) && word["category"] is "people" or "feelings";

    /// <summary>True for the picture of a part of the body, such as a leg.</summary>
    public bool IsBodyPart(string thing) => mWords.TryGetValue(thing, out var word) && word["category"] == "body";

    public bool HasPicture(string word) => mWords.TryGetValue(word, out var row) && row["picture"] == "yes";

    /// <summary>Returns the written form of a word. Everything else is returned unchanged.</summary>
    public string ToWritten(string thing) => IsWord(thing) ? "=" + thing : thing;

    /// <summary>Returns a written word as the vocabulary spells it: "Monday", but "the" for "The". Null if it is unknown.</summary>
    public string? WordOf(string text) =>
        IsWord(text) ? text
        : IsWord(text.ToLowerInvariant()) ? text.ToLowerInvariant()
        : null;

    /// <summary>Returns the number of syllables of a written word; 0 for anything else.</summary>
    public int SyllablesOf(string thing) =>
        IsWritten(thing) && mWords.TryGetValue(thing[1..], out var row)
            ? Number(row["beats"])
                ?? row["sounds"].Split('-').Count(sound => sound is ['a' or 'e' or 'i' or 'o' or 'u', ..])
            : 0;

    /// <summary>Returns the words that match a condition such as "step=1-2,picture=yes".</summary>
    public IEnumerable<string> WordsMatching(string condition)
    {
        var parts = condition.Split(',').Select(part => part.Split('=')).ToArray();
        return mWords
            .Values.Where(row => Array.TrueForAll(parts, part => Matches(row[part[0]], part[1])))
            .Select(row => row["word"]);
    }

    /// <summary>Returns all things in a table cell. "?rhyme=at" stands for matching pictures, "=?rhyme=at" for written words.</summary>
    public IEnumerable<string> ThingsIn(string cell) =>
        cell.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .SelectMany<string, string>(item =>
                item.StartsWith("=?", StringComparison.Ordinal) ? WordsMatching(item[2..]).Select(word => "=" + word)
                : item.StartsWith('?') ? WordsMatching(item[1..] + ",picture=yes")
                : [item]
            );

    /// <summary>Returns the words that a child can sound out by the time it learns another one.</summary>
    public IEnumerable<string> WordsKnownWith(string word) =>
        mWords.TryGetValue(word, out var other)
            ? mWords
                .Values.Where(row => row["sounds"].Length > 0 && Number(row["step"]) <= Number(other["step"]))
                .Select(row => row["word"])
            : [];

    /// <summary>Returns the words that sound like another one, such as "sea" for "see".</summary>
    public IEnumerable<string> HomophonesOf(string word) =>
        curriculum
            .Table("homophones")
            .Select(row => row["words"].Split(' '))
            .Where(alike => alike.Contains(word))
            .SelectMany(alike => alike)
            .Where(other => other != word);

    /// <summary>
    /// Returns the letters that a child could take for those of a word, since they spell its sounds elsewhere: "e" and "w" for "boat", as in
    /// "nose" and "bow".
    /// </summary>
    public IEnumerable<char> OtherSpellingsOf(string word) =>
        from part in mWords[word]["sounds"].Split('-')
        let sound = part.Split('(') is [_, var unusual] ? unusual.TrimEnd(')') : SoundOf(part)
        from row in curriculum.Table("letters")
        where SoundOf(row["letters"]) == sound && Number(row["step"]) <= Number(mWords[word]["step"])
        from letter in row["letters"]
        where letter != '_' && !word.Contains(letter)
        select letter;

    /// <summary>Returns the voice clip with the sound of a single letter.</summary>
    public string PhonemeOf(string letter) => "phoneme-" + SoundOf(letter);

    /// <summary>Returns the voice clip that names a thing, or null for what the child counts or works out.</summary>
    public string? VoiceOf(string thing)
    {
        if (!IsWritten(thing))
        {
            var (kind, value) = CardName.Split(thing);
            return kind is "shape" or "colour" ? $"{kind}-{value.Split('.')[0]}"
                : kind is "tall" or "long" ? VoiceOf(value.Split('.')[0])
                : IsWord(thing) ? "word-" + thing
                : IsWord(thing.Split('-')[0]) ? "word-" + thing.Split('-')[0]
                : null;
        }
        // The last word of a sentence includes the full stop.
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

    /// <summary>
    /// Returns the voice clip that says what a child has counted or worked out, such as "Three." for "3*duck" and "=2+1"; null for a thing
    /// that has a name anyway. It must not be heard before the child has chosen.
    /// </summary>
    public static string? ResultOf(string thing)
    {
        var (kind, value) = CardName.Split(IsWritten(thing) ? thing[1..] : thing);
        return kind switch
        {
            "" when value.Split('*') is [var count, _] && Number(count) != null => "number-" + count,
            "" when IsWritten(thing) && Calculate(value) is { } number => $"number-{number}",
            "sum" or "left" or "groups" or "frame" or "tens" when Calculate(value) is { } number => $"number-{number}",
            "dots" or "tens" or "tally" or "bar" => "number-" + value,
            "clock" => "time-" + value.Replace('.', '-'),
            "part" => "part-" + value.Split('.')[0].Replace('/', '-'),
            "ruler" => "inches-" + value,
            "story" => "story-" + value.Replace('.', '-'),
            _ => null,
        };
    }

    /// <summary>Returns the number that a thing shows or makes: 3 for "=3", "3*duck", "=2+1" and "clock:3"; null if it has none.</summary>
    public int? NumberOf(string thing) =>
        (VoiceOf(thing) ?? ResultOf(thing))?.Split('-') is [_, var value] ? Number(value) : null;

    /// <summary>Tells how hard a thing is to count or to read: its number, or its number of letters; 0 if it's a picture.</summary>
    public int DifficultyOf(string thing) => NumberOf(thing) ?? (IsWritten(thing) ? thing.Length - 1 : 0);

    /// <summary>
    /// Returns a voice clip for each letter of a word: its sound, as far as it has one of its own. In "fish", the "s" is silent, and the
    /// "h" says "sh". Empty if the word's sounds aren't known.
    /// </summary>
    public string[] SoundOut(string word)
    {
        var voices = Array.ConvertAll(word.ToCharArray(), _ => Silence);
        var next = 0;
        var silent = 0;
        foreach (var part in mWords[word]["sounds"].Split('-'))
        {
            // An unusual sound follows in brackets, as in "n-o_e-s(z)".
            var letters = part.Split('(')[0];
            next += letters.Split('_')[0].Length;
            if (next > word.Length || next == 0)
                return [];
            voices[next - 1] = "phoneme-" + (letters == part ? SoundOf(letters) : part[(letters.Length + 1)..^1]);
            // The "e" of "o_e" comes after the next sound.
            next += silent;
            silent = letters.Contains('_') ? 1 : 0;
        }
        return next == word.Length ? voices : [];
    }

    /// <summary>Returns the voice clips that ask a question. "sounds:duck" stands for the three sounds of the word.</summary>
    public IEnumerable<string> VoicesIn(string cell) =>
        cell.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .SelectMany(voice =>
                CardName.Split(voice) is ("sounds", var word)
                    ? SoundOut(word).Where(sound => sound != Silence)
                    : [voice]
            );

    /// <summary>Returns the voice clip with the sound of a written letter, such as k for "=C"; null for anything else.</summary>
    public string? SoundOfLetter(string thing) =>
        IsWritten(thing) && thing.Length == 2 && char.IsLetter(thing[1])
            ? "phoneme-" + SoundOf(thing is "=q" or "=Q" ? "qu" : thing[1..].ToLowerInvariant())
            : null;

    private string SoundOf(string letters) =>
        curriculum.Find("letters", "letters", letters)?["sound"] is { Length: > 0 } sound ? sound : letters;

    private static bool Matches(string cell, string value) =>
        cell == value
        || value.Split('-') is [var low, var high]
            && Number(cell) is { } number
            && Number(low) <= number
            && number <= Number(high);

    /// <summary>Returns the result of "2+3", "5-2", "3×2" or "2+2+2"; null for anything else.</summary>
    private static int? Calculate(string task)
    {
        var sign = task.IndexOfAny(['+', '-', '×']);
        if (sign < 0)
            return null;
        var numbers = Array.ConvertAll(task.Split(task[sign]), Number);
        return Array.TrueForAll(numbers, number => number != null)
            ? numbers.Aggregate(
                (one, next) =>
                    task[sign] switch
                    {
                        '+' => one + next,
                        '-' => one - next,
                        _ => one * next,
                    }
            )
            : null;
    }

    private static int? Number(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : null;
}
