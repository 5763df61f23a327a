namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A question, and four balloons with answers: the right one flies to the owl and stays there, a wrong one bursts.</summary>
public class GameManager : QuestionGame
{
    public UIMain m_UIMain;

    /// <summary>Floats beside the question: "QuizIdle", "QuizCorrect".</summary>
    public ClipPlayer mNPCBalloon;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => (m_UIMain.FindBalloon(isRight) ?? m_UIMain.FindBalloon(true)) is { } balloon ? (balloon.Owner, null) : null;

    protected override void Update()
    {
        base.Update();
        if (!mNPCBalloon.IsPlaying()) mNPCBalloon.Play("QuizIdle");
    }

    protected override IEnumerator Ask(Question question)
    {
        m_UIMain.DisplayQuestion(question, Take);
        yield return Wait.While(() => m_UIMain.FindBalloon(true) != null);
        mNPCBalloon.Play("QuizCorrect");
        yield return Wait.Seconds(1.2f);
        yield return Answered();
    }
}
