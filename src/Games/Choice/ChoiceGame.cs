namespace ZVQMiniGames.MultipleChoice;

/// <summary>One question after the other, each answered by a choice. A game shows the question, judges the answer and calls <see cref="MiniGameManager.SetupQuestions"/> for the next one.</summary>
public abstract class ChoiceGame : MiniGameManager
{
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
        Ask(inQuestion);
        StartIdle();
        EnableHint(true);
    }

    public override int GetScore() => mScore = 1;

    /// <summary>What was tapped is called by its name, and then praised or not.</summary>
    protected static Wait Comment(Answer answer, AudioSequencer comment) => Speech.Say(answer.FindPart(AssetType.Sound)?.pVO, comment._Clips.Length == 0 ? null : comment.GetNextClip());

    /// <summary>Shows the question and its answers, and lets them be chosen.</summary>
    protected virtual void Ask(Question question) { }
}
