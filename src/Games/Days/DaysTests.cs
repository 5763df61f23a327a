namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;

public class DaysTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Days", Grade.Kindergarten);

    /// <summary>Games can be opened in years that have no lessons with them, and no levels.</summary>
    [TestCase("Days", Grade.Preschool)]
    [TestCase("Bridge", Grade.Preschool)]
    [TestCase("Critters", Grade.Second)]
    public void WhoeverOpensItCanPlay(string scene, Grade grade)
    {
        using var game = HeadlessGame.Start(scene, grade: grade);
        game.RunUntil(() => Stage.FindFirst<MiniGameManager>()?.FindMove(true) != null, "something to do");
    }
}
