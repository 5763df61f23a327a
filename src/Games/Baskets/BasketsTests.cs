namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Crates.Balloons;

public class BasketsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Baskets");

    [Test]
    public void EndsInEveryYear([Values(Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade) =>
        GamePlayer.Play(Play.Right, "Baskets", grade);

    [Test]
    public void AThingCanBeDroppedBeforeItsBasketIsThere()
    {
        using var game = HeadlessGame.Start("Baskets");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the things");
        var (thing, basket) = manager.FindMove(true)!.Value;
        game.Drag(Finger.Place(thing), Finger.Place(basket!) with { Y = 300 }, .1f);
        Assert.That(thing.Get<UIWidget>()!.pVisible, Is.False);
    }

    /// <summary>The balloons finish their questions first.</summary>
    [Test]
    public void TheCloudSaysWhatIsToBeDone()
    {
        using var game = HeadlessGame.Start("Baskets");
        var sky = Stage.FindFirst<UIMain>()!;
        game.RunUntil(() => sky._Answers[0].pVisible, "the things");
        game.Run(3);
        foreach (var isSilent in new[] { false, true })
        {
            if (isSilent)
                game.RunUntil(() => !Speech.pIsSpeaking, "silence");
            game.Tap("Cloud");
            Assert.That(Speech.IsSaying(sky._CloudVO), Is.EqualTo(isSilent));
        }
    }
}
