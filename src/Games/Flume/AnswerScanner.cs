namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Tween;

/// <summary>A sign over the water, which says what belongs there. Tapped, it calls the waiting boat.</summary>
public class AnswerScanner : UIWidget
{
    public Question? pQuestion { get; private set; }
    public FlumeRoute? pRoute { get; set; }

    public void DisplayQuestion(Question question)
    {
        pQuestion = question;
        question.ShowOn(FindWidget("Shown")!);
        Swing();
    }

    public bool IsCorrectAnswer(Answer? answer) => answer is { IsCorrectAnswer: true } && pQuestion?.Answers?.Contains(answer) == true;

    public void Swing() => Tween.ScaleTo(Owner, new Vector2(1.18f), Vector2.One, new TweenParam(.5f, EaseType.EaseOutBack));
}
