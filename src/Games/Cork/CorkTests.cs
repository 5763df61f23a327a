namespace Zidaz.Tests;

using ZVQMiniGames.MultipleChoice.CorkBoard;

public class CorkTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Cork");

    /// <summary>Young children are slow to let go, so a card has to react as soon as it is pressed.</summary>
    [Test]
    public void APressedCardShowsThatItWasTouched()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the cards");
        game.Run(1);
        var card = Finger.Place(manager.FindMove(true)!.Value.What);
        Assert.That(Shade(), Is.EqualTo(1));
        Finger.Press(card);
        Assert.That(Shade(), Is.LessThan(.9f));

        float Shade() => Screen.Capture().GetPixel((int)card.X - 120, (int)card.Y).R;
    }

    [Test]
    public void TheThirdMistakeEndsAQuestion()
    {
        using var game = HeadlessGame.Start("Cork");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.pQuestion != null, "the question");
        var question = manager.pQuestion!;
        for (var mistake = 0; mistake < 3; mistake++)
        {
            game.RunUntil(() => manager.FindMove(false) != null, "another try");
            game.Tap(Finger.Place(manager.FindMove(false)!.Value.What));
            Assert.That(manager.FindMove(true), Is.Null, "first it hears what that was");
        }
        game.RunUntil(() => manager.pQuestion != question, "the next question");
        var told = question
            .pUserQuestionAnswer!.AnswerAttempts.Single()
            .Answers!.ConvertAll(detail =>
                question.Answers!.Single(answer => answer.Id == detail.AnswerID).IsCorrectAnswer
            );
        Assert.That(told, Is.EqualTo(new[] { false, false, false }));
    }
}
