namespace Zidaz.Services;

using System.Globalization;

/// <summary>How many rounds, questions and answers a game has in a grade. A cell holds one number for all grades, or four.</summary>
internal sealed class GameNumbers(TableRow game, string grade)
{
    public string Grade => grade;

    public int Rounds => Read("rounds");

    /// <summary>In the first round.</summary>
    public int Questions => Read("questions");

    /// <summary>Questions of each round: "4,3" has fewer in the second.</summary>
    public IEnumerable<int> RoundSizes => Enumerable.Range(0, Rounds).Select(round => Read("questions", round));

    public int Right => Read("right");

    public int Wrong => Read("wrong");

    /// <summary>How many right answers a question needs.</summary>
    public int Needed => Read("need") is > 0 and var needed ? needed : Right;

    public int Total => RoundSizes.Sum();

    /// <summary>What only this game understands.</summary>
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
