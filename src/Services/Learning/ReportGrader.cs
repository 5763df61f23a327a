namespace Zidaz.Services;

/// <summary>Grades the report of a game. Lost games are reported, too, and aren't marked as such.</summary>
internal static class ReportGrader
{
    /// <summary>Returns true if the report completes the game.</summary>
    /// <param name="rule">
    /// Right answers needed: "sent" and "played" none, "all" for every question, "met" for those reached, "order" in order.
    /// </param>
    public static bool IsCompleted(string rule, int needed, List<StoredQuestion> questions, UserAnswer report)
    {
        var reached = questions.FindAll(question => ChosenFor(question, report).Count > 0);
        return rule switch
        {
            "all" => questions.TrueForAll(question => CountRight(question, report) >= needed),
            "met" => reached.Count > 0 && reached.TrueForAll(question => CountRight(question, report) >= needed),
            "order" => questions.TrueForAll(question => IsInOrder(question, report)),
            _ => true,
        };
    }

    /// <summary>
    /// Counts the child's right and wrong answers for its score; none if the game says nothing about what the child can do. Answers that
    /// the game has shown aren't the child's own, and those without an id come from games that don't report mistakes.
    /// </summary>
    public static (int Right, int Wrong) Score(string rule, List<StoredQuestion> questions, UserAnswer report)
    {
        var (right, wrong) = (0, 0);
        foreach (var asked in rule == "played" ? [] : report.UserQuestionAnswers)
        {
            var given = asked
                .AnswerAttempts.SelectMany(attempt => attempt.Answers ?? [])
                .Where(answer => answer.AnswerID != null)
                .ToList();
            // A question that the game has made up itself ends with its only right answer.
            var known = questions.Find(question => question.Id == asked.QuestionID);
            var hits = given.FindAll(answer => known?.Right.Contains(answer.AnswerID!) ?? answer == given[^1]);
            right += hits.Count(answer => answer.AnswerInput != UserAnswerDetail.Shown);
            wrong += given.Count - hits.Count;
        }
        return (right, wrong);
    }

    /// <summary>Counts the right answers. Games that don't tell which answer was chosen report only the right ones.</summary>
    private static int CountRight(StoredQuestion question, UserAnswer report) =>
        ChosenFor(question, report).Count(answer => answer == null || question.Right.Contains(answer));

    /// <summary>True if the right answers were given in order. Wrong attempts in between are ignored.</summary>
    private static bool IsInOrder(StoredQuestion question, UserAnswer report)
    {
        var found = 0;
        foreach (var answer in ChosenFor(question, report))
            if (
                found < question.Names.Count
                && question.Right.IndexOf(answer!) is >= 0 and var index
                && question.Names[index] == question.Names[found]
            )
                found++;
        return found == question.Right.Count;
    }

    private static List<string?> ChosenFor(StoredQuestion question, UserAnswer report) =>
        [
            .. report
                .UserQuestionAnswers.Where(answer => answer.QuestionID == question.Id)
                .SelectMany(answer => answer.AnswerAttempts)
                .SelectMany(attempt => attempt.Answers ?? [])
                .Select(detail => detail.AnswerID),
        ];
}
