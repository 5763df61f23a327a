namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A question, and four balloons with answers: the right one flies away, a wrong one bursts.</summary>
public class GameManager : MiniGameManager
{
    public UIMain m_UIMain;
    public AnswerBalloon[] m_AnswerBalloons;

    /// <summary>Floats beside the question: "QuizIdle", "QuizCorrect".</summary>
    public ClipPlayer mNPCBalloon;

    private bool mIsAnswered;

    protected override void Update()
    {
        base.Update();
        if (!mNPCBalloon.IsPlaying()) mNPCBalloon.Play("QuizIdle");
    }

    public override void OnTutorialComplete()
    {
        mIsTutorialPlaying = false;
        SetupQuestions();
    }

    public override void StartNextRound() => SetupQuestions();

    public override void SetupQuestions()
    {
        base.SetupQuestions();
        DisplayNextQuestion();
    }

    public override void OnQuestionLoaded(Question? inQuestion)
    {
        base.OnQuestionLoaded(inQuestion);
        if (inQuestion == null) return;
        inQuestion.StartAttempt();
        m_UIMain.DisplayQuestion(inQuestion);
        InitAnswers(inQuestion.Answers ?? []);
        mIsAnswered = false;
        StartIdle();
        EnableHint(true);
    }

    public void OnAnswerBalloonClicked(AnswerBalloon balloon)
    {
        if (mIsAnswered || !balloon.pIsInAir) return;
        ResetIdle();
        mIsAnswered = balloon.pAnswer!.IsCorrectAnswer;
        SetAnswer(mQuestion, balloon.pAnswer.Id, null, true);
        (mIsAnswered ? _CorrectSFX : _WrongSFX).Play(null);
        var voice = (mIsAnswered ? _CorrectVO : _WrongVO).Play(null) as SoundChannel;
        StartRoutine(balloon.Leave(mIsAnswered));
        if (!mIsAnswered) return;
        mNPCBalloon.Play("QuizCorrect");
        EnableHint(false);
        StartRoutine(LoadQuestion(voice));
    }

    public override void PlayHint()
    {
        if (FindBalloon(true) is { } balloon) PointAt("ClickAnswer", "Set_Hand_Pos", balloon.Transform.Position);
    }

    public override int GetScore() => mScore = 1;

    internal AnswerBalloon? FindBalloon(bool isRight) => mIsAnswered ? null : Array.Find(m_AnswerBalloons, balloon => balloon.pIsInAir && balloon.pAnswer!.IsCorrectAnswer == isRight);

    // The right answer always gets a balloon.
    private void InitAnswers(List<Answer> answers)
    {
        Answer[] shown = [.. answers.OrderByDescending(answer => answer.IsCorrectAnswer).Take(m_AnswerBalloons.Length)];
        Utilities.Shuffle(shown);
        for (var i = 0; i < shown.Length; i++) m_AnswerBalloons[i].InitAnswer(shown[i]);
    }

    private IEnumerator LoadQuestion(SoundChannel? praise)
    {
        yield return Wait.Seconds(1.2f);
        yield return Speech.End(praise);
        SetupQuestions();
    }
}
