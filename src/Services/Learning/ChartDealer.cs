namespace Zidaz.Services;

using System.Globalization;

/// <summary>Deals charts: things to count into rows, questions about the finished rows, and stickers for a calendar.</summary>
internal sealed class ChartDealer(Curriculum curriculum, Deck deck)
{
    private const int Most = 10;

    public List<DealtQuestion> Deal(TableRow deal, string game, GameNumbers numbers)
    {
        var page = deck.TakeRows(curriculum.Pages(game, numbers.Grade), 1)[0];
        var things = deck.Take(page["parts"].Split(' '), numbers.Questions);
        if (deal["make"] == "calendar")
            return things.ConvertAll(thing => new DealtQuestion
            {
                Say = [deal["say"], "word-" + thing],
                Right = [thing],
            });

        // Each row has a length of its own, so that one is the longest and one the shortest.
        var counts = deck.Take(Enumerable.Range(1, Most), things.Count);
        var longest = counts.IndexOf(counts.Max());
        var shortest = counts.IndexOf(counts.Min());
        var other = deck.Take(Enumerable.Range(0, counts.Count).Where(row => row != longest && row != shortest), 1)[0];
        return
        [
            .. things.Select(
                (thing, row) =>
                    new DealtQuestion
                    {
                        Say = [deal["say"]],
                        Show = $"{counts[row]}*{thing}",
                        Right = [thing],
                        Value = Text(counts[row]),
                    }
            ),
            AskFor(longest, "chart-most"),
            AskFor(shortest, "chart-fewest"),
            AskFor(other, "chart-number", "number-" + Text(counts[other])),
        ];

        DealtQuestion AskFor(int row, params string[] say) =>
            new()
            {
                Say = say,
                Right = [things[row]],
                Value = Text(row + 1),
            };
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
