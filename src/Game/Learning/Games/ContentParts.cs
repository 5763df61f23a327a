namespace ZVQMiniGames;

/// <summary>Extension methods for what a question or an answer shows and says.</summary>
public static class ContentParts
{
    /// <summary>Returns the first asset of a type, or null.</summary>
    public static DEZidaz.Content.Asset? FindPart(this Base? content, AssetType type) =>
        content?.Parts?.Find(part => part.AssetType == $"{type}");

    /// <summary>Returns the picture; null if there is none or it isn't loaded.</summary>
    public static Texture? GetPicture(this Base? content) => content.FindPart(AssetType.Image)?.pTexture;

    /// <summary>Returns the text, or an empty string if there is none.</summary>
    public static string GetText(this Base? content) => content.FindPart(AssetType.Text)?.Description ?? "";

    /// <summary>Returns the first loaded sound of a subtype, such as "VO" or "SFX", or null.</summary>
    public static SoundClip? GetSound(this Base? content, string subType) =>
        content
            ?.Parts?.Find(part =>
                string.Equals(part.AssetSubType, subType, StringComparison.OrdinalIgnoreCase) && part.pVO != null
            )
            ?.pVO;

    /// <summary>Returns the voice-over for the name alone: of a question that says "Find words that rhyme with" and "cat", only "cat".</summary>
    public static SoundClip[] GetName(this Base content)
    {
        var said = content.GetVOs();
        return [.. said.Count > 1 ? said.Skip(1) : said];
    }

    /// <summary>
    /// Returns the voice-over that names an answer once it has been chosen. What the child counts, works out or reads is named only then.
    /// </summary>
    public static SoundClip? GetChosenName(this Base? answer) =>
        answer.FindPart(AssetType.Sound)?.pVO.OrNull() ?? answer.GetResults().FirstOrDefault();

    /// <summary>Returns the voice-overs for what the child has counted, worked out or read: "Three." for three ducks. Empty for anything else.</summary>
    public static SoundClip?[] GetResults(this Base? content) =>
        content?.GetAttribute("Results") is { } voices
            ? Array.ConvertAll(voices.Split(' '), Library.Load<SoundClip>)
            : [];

    /// <summary>Returns the names of voice clips that say a word letter by letter; empty if it can't be sounded out.</summary>
    public static string[] GetLetterSounds(this Base? content) =>
        content?.GetAttribute("Letter Sounds")?.Split(' ') ?? [];

    /// <summary>Returns the sounds of a word, without the pauses of its silent letters: k, ay, k for "cake".</summary>
    public static SoundClip?[] SoundOut(this Base? content) =>
        [.. content.GetLetterSounds().Where(IsSound).Select(Library.Load<SoundClip>)];

    /// <summary>Returns true for a sound such as "phoneme-sh", and false for the pause of a silent letter.</summary>
    public static bool IsSound(string voice) => voice.StartsWith("phoneme-", StringComparison.Ordinal);

    /// <summary>Returns random answers for a number of places, in random order. The correct one is always among them.</summary>
    public static Answer[] DealAnswers(this Question question, int places) =>
        Utilities.Deal((question.Answers ?? []).OrderByDescending(answer => answer.IsCorrectAnswer).Take(places));

    /// <summary>Shows the picture on a card, or the text if there is none. Returns false if both are missing.</summary>
    public static bool ShowOn(this Base? content, UIWidget card)
    {
        var picture = content.GetPicture();
        card.pText = picture == null ? content.GetText() : "";
        card.pTexture = picture;
        card.pTextureColor = picture == null ? Color.Clear : Color.White;
        card.Owner.GetBelow<CardFace>(inactive: true)?.Refit();
        return picture != null || card.pText.Length > 0;
    }
}
