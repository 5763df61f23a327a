namespace Zidaz.Tests;

public class QuizTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Quiz");
}
