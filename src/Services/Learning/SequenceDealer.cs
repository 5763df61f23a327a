namespace Zidaz.Services;

/// <summary>Deals rows with gaps out of the table of sequences.</summary>
internal sealed class SequenceDealer(Curriculum curriculum, Deck deck)
{
    public List<DealtQuestion> Deal(string game, string skill, GameNumbers numbers)
    {
        // Of several lengths the one with most rows is played, where all questions need the same.
        var byLength = curriculum.Rows("sequences", "skill", skill).Select(row => row["items"].Split(' ')).Where(row => Fits(game, row, numbers.Grade))
            .Select(row => (row.Length, Question: game is "Lunch" or "Stars" ? new DealtQuestion { Right = [.. row.Select(Plain)] } : OpenGaps(game, skill, row, numbers)))
            .Where(made => made.Question != null).GroupBy(made => game == "Dice" ? made.Length : 0, made => made.Question!).MaxBy(made => made.Count());
        return deck.TakeRows(byLength?.ToList() ?? [], numbers.Total, mayRepeat: true);
    }

    private static string Plain(string item) => item.Trim('(', ')');

    private bool Fits(string game, string[] row, string grade)
    {
        // Cards with long words are wide.
        var isLong = Array.Exists(row, item => Vocabulary.IsWritten(Plain(item)) && Plain(item).Length > 7);
        var (shortest, longest) = game switch { "Tank" => (3, isLong ? 5 : 8), "Dice" => (6, 10), "Lunch" => (3, 3), "Stars" => (2, StarPage.Most), _ => (3, 6) };
        if (row.Length < shortest || row.Length > longest) return false;
        var isWritten = Vocabulary.IsWritten(Plain(row[0]));
        return game switch
        {
            "Dice" => isWritten,
            "Lunch" => !isWritten,
            _ => true,
        };
    }

    /// <summary>Null if the row has no room for what the game needs.</summary>
    private DealtQuestion? OpenGaps(string game, string skill, string[] row, GameNumbers numbers)
    {
        // "none": others would fit, too, so all but one are gaps. "own": wrong answers come from the row itself.
        var rule = curriculum.Topic(skill)["wrong"];
        var isAlone = rule == "none";
        string[] items = [.. row.Select(Plain)];
        int[] marked = [.. Enumerable.Range(0, row.Length).Where(place => row[place].StartsWith('('))];
        var count = isAlone && game != "Dice" ? marked.Length > 0 ? marked.Length : row.Length - 1 : Math.Min(numbers.Right, marked.Length > 0 ? marked.Length : row.Length);
        var places = game switch
        {
            "Books" => Enumerable.Range(0, count),
            "Dice" => Enumerable.Range(0, row.Length - 1),
            _ => Enumerable.Range(0, row.Length).Skip(isAlone && marked.Length == 0 ? 1 : 0),
        };
        if (marked.Length > 0) places = places.Where(marked.Contains);
        var gaps = deck.Take(places, places.Count()).DistinctBy(place => items[place]).Take(count).Order().ToArray();
        var wrongCount = isAlone ? 0 : numbers.Wrong;
        var wrong = (rule == "own" ? items.Except(gaps.Select(place => items[place])) : OtherItems(skill, marked.Length > 0).Except(items))
            .Where(thing => Vocabulary.IsWritten(thing) == Vocabulary.IsWritten(items[0])).ToArray();
        if (gaps.Length < count || wrong.Length < wrongCount || game == "Chest" && count + wrongCount > row.Length) return null;
        return new DealtQuestion
        {
            Items = [.. items.Select((item, place) => gaps.Contains(place) ? null : item)],
            Right = [.. gaps.Select(place => items[place])],
            Wrong = deck.Take(wrong, wrongCount),
        };
    }

    private IEnumerable<string> OtherItems(string skill, bool onlyMarked) =>
        curriculum.Rows("sequences", "skill", skill).SelectMany(row => row["items"].Split(' ')).Where(item => !onlyMarked || item.StartsWith('(')).Select(Plain);
}
