/*
 * Ties a mode to its reactions; TallyChart picks the entry when the mode's questions start, and
 * QAData clears its attempt count after a right answer.
 */
namespace ZVQMiniGames.TallyChart.Graphing;

/// <summary>Reactions to answers in one mode.</summary>
[SceneRecord]
public class ModeActionData
{
    public GameMode m_Mode;
    public AnswerSubmitAction m_AnswerSubmissionAction = new();

    public GameMode pMode => m_Mode;
    public AnswerSubmitAction pAnswerSubmissionAction => m_AnswerSubmissionAction;

    public void DoAction(bool isCorrect, SceneObject soundEventReceiver) =>
        m_AnswerSubmissionAction.DoAction(isCorrect, soundEventReceiver);
}
