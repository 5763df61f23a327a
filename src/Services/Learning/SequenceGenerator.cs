namespace Zidaz.Services;

using System.Globalization;

/// <summary>Generates sequences with gaps from the table of sequences.</summary>
internal sealed class SequenceGenerator(Curriculum curriculum, Vocabulary vocabulary, RandomPicker picker)
{
    public List<GeneratedQuestion> Generate(TableRow rules, string skill, GameNumbers numbers)
    {
        GeneratedQuestion? Open(string[] row) =>
            rules["gaps"] == "whole"
                ? new GeneratedQuestion { Right = [.. row.Select(WithoutMarks)] }
                : OpenGaps(rules, skill, row, numbers);

        // If a game needs rows of equal length, the most common length is used.
        var rows = curriculum
            .Rows("sequences", "skill", skill)
            .Select(row => row["items"].Split(' '))
            .Where(row => IsUsable(rules, row) && Open(row) != null)
            .GroupBy(row => rules["gaps"] == "open" ? row.Length : 0)
            .MaxBy(group => group.Count());
        // A repeated row gets other gaps.
        return picker
            .DrawRows(rows?.ToList() ?? [], numbers.Total, mayRepeat: true, difficulty: row =>
                row.Max(item => vocabulary.DifficultyOf(WithoutMarks(item)))
            )
            .ConvertAll(row => Open(row)!);
    }

    private static string WithoutMarks(string item) => item.Trim('(', ')');

    private static bool IsUsable(TableRow rules, string[] row)
    {
        var lengths = Array.ConvertAll(rules["row"].Split('-'), text => int.Parse(text, CultureInfo.InvariantCulture));
        // Long words need wide cards, and fewer of those fit.
        var isWide =
            rules["wide"].Length > 0
            && Array.Exists(row, item => Vocabulary.IsWritten(WithoutMarks(item)) && WithoutMarks(item).Length > 7);
        if (
            row.Length < lengths[0]
            || row.Length > (isWide ? int.Parse(rules["wide"], CultureInfo.InvariantCulture) : lengths[1])
        )
            return false;
        return rules["things"].Length == 0
            || Vocabulary.IsWritten(WithoutMarks(row[0])) == (rules["things"] == "written");
    }

    /// <summary>Returns a row with gaps, or null if it can't provide as many gaps and wrong answers as the game needs.</summary>
    private GeneratedQuestion? OpenGaps(TableRow rules, string skill, string[] row, GameNumbers numbers)
    {
        // "none": no wrong answers, since others would fit, too; all items but one are gaps. "own": wrong answers come from the row itself.
        var rule = curriculum.Topic(skill)["wrong"];
        var isAlone = rule == "none";
        string[] items = [.. row.Select(WithoutMarks)];
        int[] marked = [.. Enumerable.Range(0, row.Length).Where(place => row[place].StartsWith('('))];
        var count =
            isAlone && rules["gaps"] != "open"
                ? marked.Length > 0
                    ? marked.Length
                    : row.Length - 1
                : Math.Min(numbers.Right, marked.Length > 0 ? marked.Length : row.Length);
        var places = rules["gaps"] switch
        {
            "first" => Enumerable.Range(0, count),
            "open" => Enumerable.Range(0, row.Length - 1),
            _ => Enumerable.Range(0, row.Length).Skip(isAlone && marked.Length == 0 ? 1 : 0),
        };
        if (marked.Length > 0)
            places = places.Where(marked.Contains);
        var gaps = picker.Draw(places, places.Count()).DistinctBy(place => items[place]).Take(count).Order().ToArray();
        var wrongCount = isAlone ? 0 : numbers.Wrong;
        var wrongAnswers = new WrongAnswers(vocabulary, picker, numbers.Grade);
        var wrong = (
            rule == "own" ? items.Except(gaps.Select(place => items[place]))
            : items.Contains("==") ? wrongAnswers.NumbersFor(items, gaps[0]).Except(items)
            : OtherItems(skill, marked.Length > 0).Except(items)
        ).Where(thing => Vocabulary.IsWritten(thing) == Vocabulary.IsWritten(items[0])).ToArray();
        if (
            gaps.Length < count
            || wrong.Length < wrongCount
            || rules["gaps"] == "few" && count + wrongCount > row.Length
        )
            return null;
        string[] right = [.. gaps.Select(place => items[place])];
        return new GeneratedQuestion
        {
            Items = [.. items.Select((item, place) => gaps.Contains(place) ? null : item)],
            Right = right,
            Wrong = wrongAnswers.Draw(
                right,
                wrong,
                wrongCount,
                traps: wrongAnswers.SumInstead(items, gaps[0]).Except(items)
            ),
        };
    }

    private IEnumerable<string> OtherItems(string skill, bool onlyMarked) =>
        curriculum
            .Rows("sequences", "skill", skill)
            .SelectMany(row => row["items"].Split(' '))
            .Where(item => !onlyMarked || item.StartsWith('('))
            .Select(WithoutMarks);
}
