namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Progress in one mode: its questions, the current one, and the child's answer to it.</summary>
public class QAData
{
    /// <summary>Called for each right answer.</summary>
    public Action<QuestionUnit, AnswerUnit, string>? pOnAnswerSubmit { get; set; }
    public Action<QuestionUnit>? pOnQuestionChanged { get; set; }
    public ModeActionData? pModeAction { get; set; }
    public ModeCompletionActionData? pModeCompletionAction { get; set; }
    public List<QuestionUnit> pQuestions { get; set; } = [];

    /// <summary>Height of the bar that is being built, or number of the bar that was tapped.</summary>
    public int pSubmittedAnswer { get; set; }
    public int pMaxQuestionCount { get; set; }

    /// <summary>Index of the current question, which is also the number of answered ones.</summary>
    public int pCurrentQuestionCount { get; set; }

    public int pAttemptCount => pModeAction?.pAnswerSubmissionAction.pAttemptCount ?? 0;

    public void Submit(bool isCorrect, SceneObject soundEventReceiver)
    {
        if (!isCorrect)
        {
            pModeAction?.DoAction(false, soundEventReceiver);
            return;
        }
        if (pModeAction != null)
            pModeAction.pAnswerSubmissionAction.pAttemptCount = 0;
        var question = pQuestions[pCurrentQuestionCount];
        pOnAnswerSubmit?.Invoke(question, question._Answer[0], $"{pSubmittedAnswer}");
        pSubmittedAnswer = 0;
        pCurrentQuestionCount++;
        if (pCurrentQuestionCount == pMaxQuestionCount)
        {
            pModeCompletionAction?.DoAction(soundEventReceiver);
            return;
        }
        if (pOnQuestionChanged == null)
            return;
        pOnQuestionChanged(pQuestions[pCurrentQuestionCount]);
        pModeAction?.DoAction(true, soundEventReceiver);
    }

    public void Reset()
    {
        pModeAction = null;
        pCurrentQuestionCount = 0;
        pQuestions = [];
        pSubmittedAnswer = 0;
        pMaxQuestionCount = 0;
    }
}
