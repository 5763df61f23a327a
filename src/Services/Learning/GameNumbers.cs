namespace Zidaz.Services;

using System.Globalization;

/// <summary>Numbers of rounds, questions and answers of a game. A table cell holds one value for all grades, or four.</summary>
/// <param name="most">
/// Most right answers that a question can have. If that is fewer than usual, there are more questions, so that the game lasts as long.
/// </param>
/// <param name="stories">Number of story problems, if there are any. None is told twice, as children remember its answer.</param>
internal sealed class GameNumbers(TableRow game, string grade, int most = int.MaxValue, int stories = int.MaxValue)
{
    public string Grade => grade;

    public int Rounds => Read("rounds");

    /// <summary>Number of questions in the first round.</summary>
    public int Questions => CountQuestions(0);

    /// <summary>Number of questions in each round: "4,3" has fewer in the second.</summary>
    public IEnumerable<int> RoundSizes => Enumerable.Range(0, Rounds).Select(CountQuestions);

    public int Right => Math.Min(Read("right"), most);

    public int Wrong => Read("wrong");

    /// <summary>Number of right answers that a question needs.</summary>
    public int Needed => Math.Min(UsuallyNeeded, most);

    public int Total => RoundSizes.Sum();

    /// <summary>Settings that only this game understands.</summary>
    public string Setup => Cell("setup");

    private int UsuallyNeeded => Read("need") is > 0 and var needed ? needed : Read("right");

    /// <summary>
    /// Returns the numbers for a skill. Nothing is asked for twice in one question, except in games that throw the same things again and
    /// again.
    /// </summary>
    public static GameNumbers For(TableRow game, string skill, string grade, Curriculum curriculum, Vocabulary words)
    {
        var usual = new GameNumbers(game, grade);
        if (game["kind"] != "find" || usual.Needed > usual.Right)
            return usual;
        var groups = ThingGroup.Of(skill, curriculum, words);
        return new GameNumbers(
            game,
            grade,
            groups.Min(group => group.Things.Count),
            groups.Exists(group => group.Traps.Count > 0) ? groups.Count : int.MaxValue
        );
    }

    /// <summary>Listening to a question takes a child about as long as finding an answer.</summary>
    private int CountQuestions(int round) =>
        Math.Min((int)MathF.Round(Read("questions", round) * (1f + UsuallyNeeded) / (1 + Needed)), stories / Rounds);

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
