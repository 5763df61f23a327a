namespace Zidaz.Services;

using System.Globalization;

/// <summary>Generates questions for charts: things to count into rows, questions about them, and stickers for a calendar.</summary>
internal sealed class ChartGenerator(Curriculum curriculum, RandomPicker picker)
{
    private const int MaxCount = 10;

    public List<GeneratedQuestion> Generate(TableRow rules, string game, GameNumbers numbers)
    {
        var page = picker.DrawRows(curriculum.Pages(game, numbers.Grade), 1)[0];
        var things = picker.Draw(page["parts"].Split(' '), numbers.Questions);
        if (rules["make"] == "calendar")
            return things.ConvertAll(thing => new GeneratedQuestion
            {
                Say = [rules["say"], "word-" + thing],
                Right = [thing],
            });

        // Each row has a different length, so that exactly one is the longest and one the shortest.
        var counts = picker.Draw(Enumerable.Range(1, MaxCount), things.Count);
        var longest = counts.IndexOf(counts.Max());
        var shortest = counts.IndexOf(counts.Min());
        var other = picker.Draw(Enumerable.Range(0, counts.Count).Where(row => row != longest && row != shortest), 1)[
            0
        ];
        return
        [
            .. things.Select(
                (thing, row) =>
                    new GeneratedQuestion
                    {
                        Say = [rules["say"]],
                        Show = $"{counts[row]}*{thing}",
                        Right = [thing],
                        Value = Text(counts[row]),
                    }
            ),
            AskFor(longest, "chart-most"),
            AskFor(shortest, "chart-fewest"),
            AskFor(other, "chart-number", "number-" + Text(counts[other])),
        ];

        GeneratedQuestion AskFor(int row, params string[] say) =>
            new()
            {
                Say = say,
                Right = [things[row]],
                Value = Text(row + 1),
            };
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
