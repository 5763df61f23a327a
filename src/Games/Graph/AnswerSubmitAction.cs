namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Voice and actions that follow an answer. Each further mistake has an entry of its own; the last one repeats.</summary>
[SceneRecord]
public class AnswerSubmitAction
{
    public AudioActionMap m_RightAttemptAction = new();
    public AudioActionMap[] m_WrongAttemptActions = [];

    /// <summary>Number of mistakes in a row.</summary>
    public int pAttemptCount { get; set; }

    /// <summary>The entry for the last mistake.</summary>
    public AudioActionMap? pWrongAction =>
        pAttemptCount == 0 || m_WrongAttemptActions.Length == 0
            ? null
            : m_WrongAttemptActions[Math.Min(pAttemptCount, m_WrongAttemptActions.Length) - 1];

    public void DoAction(bool isCorrect, SceneObject soundEventReceiver)
    {
        pAttemptCount = isCorrect ? 0 : pAttemptCount + 1;
        (isCorrect ? m_RightAttemptAction : pWrongAction)?.DoAction(soundEventReceiver);
    }
}
