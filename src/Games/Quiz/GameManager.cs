namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

using System.Collections;

/// <summary>A question, and four balloons with answers: the right one flies to the owl and stays there, a wrong one bursts.</summary>
public class GameManager : ChoiceGame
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

    public void OnAnswerBalloonClicked(AnswerBalloon balloon)
    {
        if (mIsAnswered || !balloon.pIsInAir) return;
        ResetIdle();
        mIsAnswered = balloon.pAnswer!.IsCorrectAnswer;
        SetAnswer(mQuestion, balloon.pAnswer.Id, null, true);
        (mIsAnswered ? _CorrectSFX : _WrongSFX).Play(null);
        var comment = Comment(balloon.pAnswer, mIsAnswered ? _CorrectVO : _WrongVO);
        if (!mIsAnswered)
        {
            StartRoutine(balloon.Burst());
            return;
        }
        m_UIMain.Keep(balloon);
        mNPCBalloon.Play("QuizCorrect");
        EnableHint(false);
        StartRoutine(LoadQuestion(comment));
    }

    public override void PlayHint()
    {
        if (FindBalloon(true) is { } balloon) PointAt("ClickAnswer", "Set_Hand_Pos", balloon.Transform.Position);
    }

    internal AnswerBalloon? FindBalloon(bool isRight) => mIsAnswered ? null : Array.Find(m_AnswerBalloons, balloon => balloon.pIsInAir && balloon.pAnswer!.IsCorrectAnswer == isRight);

    protected override void Ask(Question question)
    {
        m_UIMain.DisplayQuestion(question);
        InitAnswers(question.Answers ?? []);
        mIsAnswered = false;
    }

    // The right answer always gets a balloon.
    private void InitAnswers(List<Answer> answers)
    {
        Answer[] shown = [.. answers.OrderByDescending(answer => answer.IsCorrectAnswer).Take(m_AnswerBalloons.Length)];
        Utilities.Shuffle(shown);
        for (var i = 0; i < shown.Length; i++) m_AnswerBalloons[i].InitAnswer(shown[i]);
    }

    private IEnumerator LoadQuestion(Wait praise)
    {
        yield return Wait.Seconds(1.2f);
        yield return praise;
        SetupQuestions();
    }
}
