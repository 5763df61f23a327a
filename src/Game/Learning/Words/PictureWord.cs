namespace DEZidaz;

/// <summary>Word with a picture from content/curriculum/words.tsv, and its voice-over.</summary>
public sealed record PictureWord(string Name, string First, string Last, string Rhyme, string Category)
{
    private static PictureWord[]? mAll;

    static PictureWord() => Stage.Resetting += () => mAll = null;

    public static IReadOnlyList<PictureWord> All => mAll ??= Read();

    /// <summary>First letter in the spelling, whereas "First" is the first sound.</summary>
    public char Letter => char.ToUpperInvariant(Name[0]);

    /// <summary>True if the first letter has the sound that children learn for it: in "cat" and "tree", but not in "chair".</summary>
    public bool StartsAsTaught =>
        First
            == Name[0] switch
            {
                'c' => "k",
                'q' => "kw",
                var letter => $"{letter}",
            }
        || First is "dr" or "tr";

    public Sprite? Picture => Library.Load<Sprite>("pictures/words/" + Name);

    public SoundClip? Voice => Library.Load<SoundClip>("word-" + Name);

    /// <summary>Returns a number of words that fit and a number that don't, shuffled; fewer if there aren't enough.</summary>
    public static PictureWord[] Deal(Predicate<PictureWord> fits, int right, int wrong)
    {
        var words = All.ToArray();
        Utilities.Shuffle(words);
        PictureWord[] dealt =
        [
            .. words.Where(word => fits(word)).Take(right),
            .. words.Where(word => !fits(word)).Take(wrong),
        ];
        Utilities.Shuffle(dealt);
        return dealt;
    }

    private static PictureWord[] Read() =>
        [
            .. from row in Library.Load<TextAsset>("words")!.Text.Split('\n')
            let cells = row.Split('\t')
            select new PictureWord(cells[0], cells[1], cells[2], cells[3], cells[4]),
        ];
}
