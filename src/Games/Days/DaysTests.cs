namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.Calendar.Bosko;

public class DaysTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Days", Grade.Kindergarten);

    /// <summary>In the last year not all pictures have room beside the page: the arrow leads to the one that is asked for.</summary>
    [Test]
    public void APictureOutOfSightIsFound([Range(1, 6)] int seed)
    {
        Chance.FirstSeed = seed;
        Chance.Reset();
        GamePlayer.Play(Play.Right, "Days", Grade.Second);
    }

    /// <summary>Stickers on the page, and then questions.</summary>
    [TestCase("BtnLevel01", 6, 3)]
    [TestCase("BtnLevel03", 9, 5)]
    [TestCase(null, 8, 5, Description = "what is usual in this school year")]
    public void TheChildChoosesALevel(string? level, int missing, int questions)
    {
        using var game = HeadlessGame.Start("Days", grade: Grade.First);
        if (level != null)
            game.Tap(level);
        game.Tap("OKBtn");
        var page = Stage.FindFirst<UIMain>()!;
        Assert.That((page.pNumStickersToPlace, page.pNumQuestions), Is.EqualTo((missing, questions)));
    }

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
