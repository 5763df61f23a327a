namespace Zidaz.Services;

/// <summary>Finds out from a report whether a game is done. Lost games are reported, too, and nobody says which they are.</summary>
internal static class Judge
{
    /// <param name="rule">"sent" takes any report; "all" wants enough right answers to every question, "met" to those that were reached, "order" all of them in order.</param>
    public static bool IsDone(string rule, int needed, List<AskedQuestion> questions, UserAnswer report)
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

    /// <summary>Games that don't tell which answer was chosen report only what went well.</summary>
    public static int CountRight(AskedQuestion question, UserAnswer report) =>
        ChosenFor(question, report).Count(answer => answer == null || question.Right.Contains(answer));

    public static int CountWrong(AskedQuestion question, UserAnswer report) =>
        ChosenFor(question, report).Count - CountRight(question, report);

    /// <summary>Wrong tries between them don't matter.</summary>
    private static bool IsInOrder(AskedQuestion question, UserAnswer report)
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

    private static List<string?> ChosenFor(AskedQuestion question, UserAnswer report) =>
        [
            .. report
                .UserQuestionAnswers.Where(answer => answer.QuestionID == question.Id)
                .SelectMany(answer => answer.AnswerAttempts)
                .SelectMany(attempt => attempt.Answers ?? [])
                .Select(detail => detail.AnswerID),
        ];
}
