namespace Zidaz.Services;

using System.Globalization;

/// <summary>Numbers of rounds, questions and answers of a game. A table cell holds one value for all grades, or four.</summary>
internal sealed class GameNumbers(TableRow game, string grade)
{
    public string Grade => grade;

    public int Rounds => Read("rounds");

    /// <summary>Number of questions in the first round.</summary>
    public int Questions => Read("questions");

    /// <summary>Number of questions in each round: "4,3" has fewer in the second.</summary>
    public IEnumerable<int> RoundSizes => Enumerable.Range(0, Rounds).Select(round => Read("questions", round));

    public int Right => Read("right");

    public int Wrong => Read("wrong");

    /// <summary>Number of right answers that a question needs.</summary>
    public int Needed => Read("need") is > 0 and var needed ? needed : Right;

    public int Total => RoundSizes.Sum();

    /// <summary>Settings that only this game understands.</summary>
    public string Setup => Cell("setup");

    private int Read(string column, int round = 0)
    {
        var parts = Cell(column).Split(',');
        return int.TryParse(
            parts[Math.Min(round, parts.Length - 1)],
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : 0;
    }

    private string Cell(string column)
    {
        var parts = game[column].Split('/');
        return parts[parts.Length > 1 ? Curriculum.Grades.IndexOf(grade, StringComparison.Ordinal) : 0];
    }
}
