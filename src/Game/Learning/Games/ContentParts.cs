namespace ZVQMiniGames;

/// <summary>The parts of a question or an answer that a game shows and says.</summary>
public static class ContentParts
{
    /// <summary>The first of its kind.</summary>
    public static DEZidaz.Content.Asset? FindPart(this Base? content, AssetType type) =>
        content?.Parts?.Find(part => part.AssetType == $"{type}");

    /// <summary>Null without a picture, and until it is loaded.</summary>
    public static Texture? GetPicture(this Base? content) => content.FindPart(AssetType.Image)?.pTexture;

    /// <summary>Empty without a text.</summary>
    public static string GetText(this Base? content) => content.FindPart(AssetType.Text)?.Description ?? "";

    /// <summary>The first loaded sound of a kind, such as "VO" or "SFX".</summary>
    public static SoundClip? GetSound(this Base? content, string subType) =>
        content
            ?.Parts?.Find(part =>
                string.Equals(part.AssetSubType, subType, StringComparison.OrdinalIgnoreCase) && part.pVO != null
            )
            ?.pVO;

    /// <summary>What it is called: of a question that says "Find what rhymes with" and "cat" only the cat.</summary>
    public static SoundClip[] GetName(this Base content)
    {
        var said = content.GetVOs();
        return [.. said.Count > 1 ? said.Skip(1) : said];
    }

    /// <summary>For so many places, by chance; the right answer always gets one.</summary>
    public static Answer[] DealAnswers(this Question question, int places)
    {
        Answer[] dealt = [.. (question.Answers ?? []).OrderByDescending(answer => answer.IsCorrectAnswer).Take(places)];
        Utilities.Shuffle(dealt);
        return dealt;
    }

    /// <summary>On a card: its picture, or else its text. True if there is one of them.</summary>
    public static bool ShowOn(this Base? content, UIWidget card)
    {
        var picture = content.GetPicture();
        card.pText = picture == null ? content.GetText() : "";
        card.pTexture = picture;
        card.pTextureColor = picture == null ? Color.Clear : Color.White;
        return picture != null || card.pText.Length > 0;
    }
}
