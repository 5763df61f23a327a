namespace ZVQMiniGames.RetellStory.Storybook;

using System.Text.RegularExpressions;

/// <summary>Highlights the words of a text one after another.</summary>
[SceneRecord]
public partial class WordHighlighter
{
    public Color _Color = new(0, 0, 1);

    /// <summary>Yields the whole text once for each word, with that word in color. Markup tags are left alone.</summary>
    public IEnumerable<string> HighlightWords(string text)
    {
        var tag = $"<color=#{Hex(_Color.R)}{Hex(_Color.G)}{Hex(_Color.B)}{Hex(_Color.A)}>";
        foreach (Match word in Words().Matches(text))
            if (word.Value[0] != '<')
                yield return $"{text[..word.Index]}{tag}{word.Value}</color>{text[(word.Index + word.Length)..]}";
    }

    private static string Hex(float part) =>
        ((int)MathF.Round(Math.Clamp(part, 0, 1) * 255)).ToString(
            "X2",
            System.Globalization.CultureInfo.InvariantCulture
        );

    [GeneratedRegex(@"<[^>]*>|\b[\w']+\b")]
    private static partial Regex Words();
}
