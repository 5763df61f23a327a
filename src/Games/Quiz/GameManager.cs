namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A question, and four balloons with answers: the right one flies to the owl and stays there, a wrong one bursts.</summary>
public class GameManager : QuestionGame
{
    public UIMain m_UIMain;

    /// <summary>Floats beside the question.</summary>
    public FloatingObject mNPCBalloon;
    public GameDataConfig m_GameDataConfig;

    private int mCharacter;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => (m_UIMain.FindBalloon(isRight) ?? m_UIMain.FindBalloon(true)) is { } balloon ? (balloon.Owner, null) : null;

    protected override void Start()
    {
        base.Start();
        Utilities.Shuffle(m_GameDataConfig.m_NPCBalloons);
        mNPCBalloon._Picture.Sprite = m_GameDataConfig.m_NPCBalloons[0];
        m_UIMain.SetBalloonColors(m_GameDataConfig.m_BalloonColors);
    }

    /// <summary>Somebody else asks, and the balloons change their colours.</summary>
    public override void StartNextRound()
    {
        StartRoutine(mNPCBalloon.Change(m_GameDataConfig.m_NPCBalloons[++mCharacter % m_GameDataConfig.m_NPCBalloons.Length]));
        m_UIMain.SetBalloonColors(m_GameDataConfig.m_BalloonColors);
        base.StartNextRound();
    }

    protected override IEnumerator Ask(Question question)
    {
        m_UIMain.DisplayQuestion(question, OnAnswerBalloonClicked);
        yield return Wait.While(() => m_UIMain.FindBalloon(true) != null);
        yield return Wait.Seconds(1.2f);
        yield return Answered();
    }

    private bool OnAnswerBalloonClicked(Answer answer)
    {
        if (!Take(answer)) return false;
        mNPCBalloon.PlayAnimation(answer.IsCorrectAnswer ? FloatingObject.Correct : FloatingObject.InCorrect);
        return true;
    }
}
