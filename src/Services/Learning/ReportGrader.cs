namespace Zidaz.Services;

/// <summary>Grades the report of a game. Lost games are reported, too, and aren't marked as such.</summary>
internal static class ReportGrader
{
    /// <summary>Returns true if the report completes the game.</summary>
    /// <param name="rule">Right answers needed: "sent" none, "all" for every question, "met" for those reached, "order" in order.</param>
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

    /// <summary>Counts the right answers. Games that don't tell which answer was chosen report only the right ones.</summary>
    public static int CountRight(StoredQuestion question, UserAnswer report) =>
        ChosenFor(question, report).Count(answer => answer == null || question.Right.Contains(answer));

    public static int CountWrong(StoredQuestion question, UserAnswer report) =>
        ChosenFor(question, report).Count - CountRight(question, report);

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
