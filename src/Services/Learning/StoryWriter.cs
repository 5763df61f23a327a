/*
 * Turns the rows of one story into a Question: the first row supplies the question itself, each
 * later row an Answer marked as correct. Write passes every row through Parts, for picture, text
 * and voice, and through Attributes, for the word timing and an optional prefab. Both take the
 * clip name from VoiceOf, so the highlighting is timed by the same clip that Parts attaches.
 */
namespace Zidaz.Services;

using System.Globalization;
using System.Text.RegularExpressions;
using static LessonParts;

/// <summary>Converts a story into the records that games read: the title page is the question, the other pages are its answers.</summary>
internal sealed partial class StoryWriter(Curriculum curriculum, LessonMedia media)
{
    /// <summary>Bundle with the templates of animated pages.</summary>
    private const string AnimatedPagesBundle = "storypages";

    public Question Write(GeneratedQuestion generated, string id)
    {
        // The order of the rows matters, as the first becomes the title page, and at least one row
        // is needed.
        var pages = curriculum.Rows("stories", "story", generated.Show).ToArray();
        return new Question
        {
            Id = id,
            Name = generated.Show,
            Description = pages[0]["text"],
            Parts = Parts(pages[0]),
            Attributes =
            [
                .. Attributes(pages[0]),
                .. pages.Any(page => page["live"].Length > 0)
                    ? [NewAttribute("BundleName", AnimatedPagesBundle)]
                    : Array.Empty<Content.Attribute>(),
            ],
            Answers =
            [
                .. pages
                    .Skip(1)
                    .Select(page => new Answer
                    {
                        Id = $"{id}-{page["page"]}",
                        Name = page["page"],
                        Description = page["text"],
                        IsCorrectAnswer = true,
                        Parts = Parts(page),
                        Attributes = Attributes(page),
                    }),
            ],
        };
    }

    private static string VoiceOf(TableRow page) => $"story-{page["story"]}-{page["page"]}";

    private static List<Content.Asset> Parts(TableRow page) =>
        [
            Picture($"{ScenePainter.Story}:{page["story"]}.{page["page"]}"),
            Text(page["text"]),
            Sound(VoiceOf(page), Spoken),
        ];

    private List<Content.Attribute> Attributes(TableRow page) =>
        [
            HighlightTime(page),
            .. page["live"].Length > 0 ? [NewAttribute("PrefabName", page["live"])] : Array.Empty<Content.Attribute>(),
        ];

    /// <summary>Returns how long each word stays highlighted, in seconds separated by commas, estimated from its length.</summary>
    private Content.Attribute HighlightTime(TableRow page)
    {
        var words = Words().Matches(page["text"]).Select(word => word.Length + 2f).ToArray();
        var share = media.SecondsOf(VoiceOf(page)) / words.Sum();
        return NewAttribute(
            "Highlight Time",
            string.Join(",", words.Select(length => (length * share).ToString("0.00", CultureInfo.InvariantCulture)))
        );
    }

    /// <summary>
    /// The apostrophe keeps "don't" one word with one time, while a hyphen splits a word into two.
    /// </summary>
    [GeneratedRegex(@"\b[\w']+\b")]
    private static partial Regex Words();
}
