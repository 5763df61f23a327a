namespace ZVQMiniGames.Calendar;

/// <summary>A month that is made whole first, which nobody has to know of, and then planned with the questions.</summary>
public abstract class PlannerGame : QuestionGame
{
    /// <summary>Mending the month.</summary>
    protected readonly Question mBuild = new() { Id = "build", Answers = [new Answer { Id = "whole", IsCorrectAnswer = true }] };

    /// <summary>Mending isn't reported.</summary>
    public override void SetAnswer(Question? inQuestion, string? inAnswerID, string? inAnswerInput, bool inAttemptDone)
    {
        if (inQuestion != mBuild) base.SetAnswer(inQuestion, inAnswerID, inAnswerInput, inAttemptDone);
        else if (inAnswerID == mBuild.Answers![0].Id) ForgetMistakes();
    }

    /// <summary>Whoever comes to the end has planned the month.</summary>
    public override int GetScore() => 1;

    /// <summary>The screens show more than that.</summary>
    protected override void FadeWrong() { }
}
