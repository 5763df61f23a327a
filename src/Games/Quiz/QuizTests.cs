namespace Zidaz.Tests;

using ZVQMiniGames.MultipleChoice.BalloonQuiz;

public class QuizTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Quiz", isRight =>
        Stage.FindFirst<GameManager>() is { } game ? (game.FindBalloon(isRight) ?? game.FindBalloon(true))?.Owner : null);
}
