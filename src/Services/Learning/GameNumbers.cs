namespace Zidaz.Services;

using System.Globalization;

/// <summary>How many rounds, questions and answers a game has in a grade. A cell holds one number for all grades, or four.</summary>
internal sealed class GameNumbers(TableRow game, string grade)
{
    public string Grade => grade;

    public int Rounds => Read("rounds");

    public int Questions => Read("questions");

    public int Right => Read("right");

    public int Wrong => Read("wrong");

    /// <summary>How many right answers a question needs.</summary>
    public int Needed => Read("need") is > 0 and var needed ? needed : Right;

    public int Total => Rounds * Questions;

    private int Read(string column)
    {
        var parts = game[column].Split('/');
        var cell = parts[parts.Length > 1 ? Curriculum.Grades.IndexOf(grade, StringComparison.Ordinal) : 0];
        return int.TryParse(cell.Split(',')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }
}
