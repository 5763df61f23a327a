namespace Zidaz.Services;

using System.Globalization;

/// <summary>Deals rows with gaps out of the table of sequences.</summary>
internal sealed class SequenceDealer(Curriculum curriculum, Deck deck)
{
    public List<DealtQuestion> Deal(TableRow deal, string skill, GameNumbers numbers)
    {
        DealtQuestion? Open(string[] row) =>
            deal["gaps"] == "whole"
                ? new DealtQuestion { Right = [.. row.Select(Plain)] }
                : OpenGaps(deal, skill, row, numbers);

        // If all questions need rows of the same length, the length with most rows is taken.
        var rows = curriculum
            .Rows("sequences", "skill", skill)
            .Select(row => row["items"].Split(' '))
            .Where(row => Fits(deal, row) && Open(row) != null)
            .GroupBy(row => deal["gaps"] == "open" ? row.Length : 0)
            .MaxBy(group => group.Count());
        // A row that comes again has other gaps.
        return deck.TakeRows(rows?.ToList() ?? [], numbers.Total, mayRepeat: true).ConvertAll(row => Open(row)!);
    }

    private static string Plain(string item) => item.Trim('(', ')');

    private static bool Fits(TableRow deal, string[] row)
    {
        var lengths = Array.ConvertAll(deal["row"].Split('-'), text => int.Parse(text, CultureInfo.InvariantCulture));
        // Fewer cards have room where they are wide.
        var isWide =
            deal["wide"].Length > 0
            && Array.Exists(row, item => Vocabulary.IsWritten(Plain(item)) && Plain(item).Length > 7);
        if (
            row.Length < lengths[0]
            || row.Length > (isWide ? int.Parse(deal["wide"], CultureInfo.InvariantCulture) : lengths[1])
        )
            return false;
        return deal["things"].Length == 0 || Vocabulary.IsWritten(Plain(row[0])) == (deal["things"] == "written");
    }

    /// <summary>Null if the row has no room for what the game needs.</summary>
    private DealtQuestion? OpenGaps(TableRow deal, string skill, string[] row, GameNumbers numbers)
    {
        // "none": others would fit, too, so all but one are gaps. "own": wrong answers come from the row itself.
        var rule = curriculum.Topic(skill)["wrong"];
        var isAlone = rule == "none";
        string[] items = [.. row.Select(Plain)];
        int[] marked = [.. Enumerable.Range(0, row.Length).Where(place => row[place].StartsWith('('))];
        var count =
            isAlone && deal["gaps"] != "open"
                ? marked.Length > 0
                    ? marked.Length
                    : row.Length - 1
                : Math.Min(numbers.Right, marked.Length > 0 ? marked.Length : row.Length);
        var places = deal["gaps"] switch
        {
            "first" => Enumerable.Range(0, count),
            "open" => Enumerable.Range(0, row.Length - 1),
            _ => Enumerable.Range(0, row.Length).Skip(isAlone && marked.Length == 0 ? 1 : 0),
        };
        if (marked.Length > 0)
            places = places.Where(marked.Contains);
        var gaps = deck.Take(places, places.Count()).DistinctBy(place => items[place]).Take(count).Order().ToArray();
        var wrongCount = isAlone ? 0 : numbers.Wrong;
        var wrong = (
            rule == "own"
                ? items.Except(gaps.Select(place => items[place]))
                : OtherItems(skill, marked.Length > 0).Except(items)
        )
            .Where(thing => Vocabulary.IsWritten(thing) == Vocabulary.IsWritten(items[0]))
            .ToArray();
        if (
            gaps.Length < count
            || wrong.Length < wrongCount
            || deal["gaps"] == "few" && count + wrongCount > row.Length
        )
            return null;
        return new DealtQuestion
        {
            Items = [.. items.Select((item, place) => gaps.Contains(place) ? null : item)],
            Right = [.. gaps.Select(place => items[place])],
            Wrong = deck.Take(wrong, wrongCount),
        };
    }

    private IEnumerable<string> OtherItems(string skill, bool onlyMarked) =>
        curriculum
            .Rows("sequences", "skill", skill)
            .SelectMany(row => row["items"].Split(' '))
            .Where(item => !onlyMarked || item.StartsWith('('))
            .Select(Plain);
}
