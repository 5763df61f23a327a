namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A question, and four balloons with answers: the right one flies to whoever asks and stays there, a wrong one bursts.</summary>
public class GameManager : QuestionGame
{
    private const float GladTime = 1.2f;

    public UIMain m_UIMain;
    public AnswerBalloon[] m_AnswerBalloons;
    public GameDataConfig m_GameDataConfig;

    /// <summary>Floats beside the question.</summary>
    public FloatingObject mNPCBalloon;

    private int mCharacter;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => (FindBalloon(isRight) ?? FindBalloon(true)) is { } balloon ? (balloon.Owner, null) : null;

    protected override void Start()
    {
        base.Start();
        foreach (var balloon in m_AnswerBalloons) balloon._OnAnswerBalloonClick += OnAnswerBalloonClicked;
        Utilities.Shuffle(m_GameDataConfig.m_NPCBalloons);
        mNPCBalloon._Picture.Sprite = m_GameDataConfig.m_NPCBalloons[0];
        SetBalloonTexture();
    }

    /// <summary>Somebody else asks, and the balloons change their colours.</summary>
    public override void StartNextRound()
    {
        LoadNPCBalloon();
        SetBalloonTexture();
        base.StartNextRound();
    }

    protected override IEnumerator Ask(Question question)
    {
        m_UIMain.DisplayQuestion(question);
        InitAnswers(question.Answers ?? []);
        yield return Wait.While(() => FindBalloon(true) != null);
        yield return Wait.Seconds(GladTime);
        yield return Answered();
    }

    /// <summary>By chance, but the right answer always gets a balloon.</summary>
    private void InitAnswers(List<Answer> answers)
    {
        Answer[] shown = [.. answers.OrderByDescending(answer => answer.IsCorrectAnswer).Take(m_AnswerBalloons.Length)];
        Utilities.Shuffle(shown);
        for (var i = 0; i < shown.Length; i++) m_AnswerBalloons[i].InitAnswer(shown[i]);
    }

    private void LoadNPCBalloon() => StartRoutine(mNPCBalloon.Change(m_GameDataConfig.m_NPCBalloons[++mCharacter % m_GameDataConfig.m_NPCBalloons.Length]));

    /// <summary>Each has another colour.</summary>
    private void SetBalloonTexture()
    {
        Utilities.Shuffle(m_GameDataConfig.m_BalloonColors);
        for (var i = 0; i < m_AnswerBalloons.Length; i++) m_AnswerBalloons[i].m_Renderer.Color = m_GameDataConfig.m_BalloonColors[i % m_GameDataConfig.m_BalloonColors.Length];
    }

    private AnswerBalloon? FindBalloon(bool isRight) => Array.Find(m_AnswerBalloons, balloon => balloon.pState == AnswerBalloon.BalloonState.Active && balloon.pAnswer!.IsCorrectAnswer == isRight);

    private void OnAnswerBalloonClicked(AnswerBalloon balloon)
    {
        var answer = balloon.pAnswer!;
        if (!Take(answer)) return;
        mNPCBalloon.PlayAnimation(answer.IsCorrectAnswer ? FloatingObject.Correct : FloatingObject.InCorrect);
        if (answer.IsCorrectAnswer) m_UIMain.Keep(balloon);
        else StartRoutine(balloon.Burst());
    }
}
