namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Concentration;

public class MemoryTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Memory");

    [Test]
    public void AfterThreeMistakesACardFindsItsPartner()
    {
        using var game = HeadlessGame.Start("Memory");
        var manager = Stage.FindFirst<GameManager>()!;
        for (var mistake = 0; mistake < 3; mistake++)
        {
            Turn();
            Turn();
        }
        Assert.That(manager.GetScore(), Is.EqualTo(1), "only the middle is uncovered");
        Turn();
        game.RunUntil(() => manager.GetScore() == 3, "a pair");

        void Turn()
        {
            game.RunUntil(() => manager.FindMove(false) != null, "a card");
            game.Tap(Finger.Place(manager.FindMove(false)!.Value.What));
        }
    }

    [Test]
    public void ATapEndsTheRhyme()
    {
        using var game = HeadlessGame.Start("Memory");
        var manager = Stage.FindFirst<GameManager>()!;
        for (; manager.GetScore() < 9; game.Run(.4f))
            if (manager.FindMove(true) is { } move)
                game.Tap(Finger.Place(move.What));
        var rhyme = Stage.FindFirst<RevealImage>()!.GetRhyme();
        game.RunUntil(() => Speech.IsSaying(rhyme), "the rhyme");
        game.Tap(new Vector2(640, 40));
        game.Run(1);
        Assert.That((Speech.IsSaying(rhyme), manager.GetScore()), Is.EqualTo((false, 1)), "the next board");
    }

    [Test]
    public void ACardSaysWhatItShows()
    {
        using var game = HeadlessGame.Start("Memory");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "a card");
        var card = manager._Board.pCards.First(card => card!.pContent.GetVOs().Count > 1)!;
        game.Tap(Finger.Place(card.Owner));
        game.RunUntil(
            () =>
                Stage
                    .FindAll<SoundSource>()
                    .Exists(source => source.IsPlaying && source.Clip == card.pContent.GetVOs()[^1]),
            "the thing on it, not only the beginning of the question"
        );
    }

    [Test]
    public void ThePictureIsAnotherOneNextTime()
    {
        using var game = HeadlessGame.Start("Memory");
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(
            () =>
                Stage
                    .FindAll<SoundSource>()
                    .Exists(source => source.IsPlaying && source.Clip!.Name.StartsWith("game-memory")),
            "the introduction"
        );
        Finger.Strike(KeyCode.Space);
        game.Run(1);
        Assert.That(manager.FindMove(true), Is.Not.Null, "it was skipped");
        var first = FindPicture();
        for (; manager.GetScore() < 9; game.Run(.4f))
            if (manager.FindMove(true) is { } move)
                game.Tap(Finger.Place(move.What));
        ResourceManager.LoadLevel("Memory");
        game.RunUntil(
            () => Stage.FindFirst<GameManager>() is { } next && next != manager && next.FindMove(true) != null,
            "the next visit"
        );
        Assert.That(FindPicture(), Is.Not.EqualTo(first));

        static string FindPicture() => Stage.FindFirst<RevealImage>()!._Picture.Sprite!.Name;
    }
}
