namespace Zidaz.Tests;

using ZVQMiniGames;

public class BusyHandsTests
{
    private static readonly Vector2 Beside = new(130, 30);

    /// <summary>A child who taps beside everything sees the guide hand, and further taps don't interrupt that.</summary>
    [Test]
    public void ThreeUselessTapsBringTheHand(
        [Values("Chest", "Tank", "Books", "MyName", "Baskets", "Trace", "Stickers", "Memory", "Munch", "PopUp")]
            string scene
    )
    {
        using var game = HeadlessGame.Start(scene);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager._TutorialManager == null && manager.FindMove(true) != null, "the child's turn");
        for (var tap = 0; tap < 3 || tap < 30 && !IsSeen(manager._HintManager!); tap++)
        {
            game.Tap(Beside);
            game.Run(.4f);
        }
        game.Tap(Beside);
        Assert.That(IsSeen(manager._HintManager!));
    }

    [Test]
    public void WhoSaysAgainAndAgainThatItIsDoneHearsWhyNot([Values("Bugs", "Critters")] string scene)
    {
        using var game = HeadlessGame.Start(scene);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(false) != null, "the child's turn");
        var button = Finger.Place(manager.FindMove(false)!.Value.What);
        for (var tap = 0; tap < 4; tap++)
        {
            game.Tap(button);
            game.Run(.3f);
        }
        Assert.That(manager.mMistakes.pTotal, Is.EqualTo(1));
    }

    private static bool IsSeen(HintManager hints) =>
        hints._CursorObject is { IsActive: true } || hints._AnimObject is { IsActive: true };
}
