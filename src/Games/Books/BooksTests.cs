namespace Zidaz.Tests;

using ZVQMiniGames.Sequence.Book;

public class BooksTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Books", FindMove);

    [Test]
    public void AStickerTakesTheOthersPlace()
    {
        using var game = HeadlessGame.Start("Books");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the stickers");
        game.Run(2);
        var (first, book) = FindMove(true)!.Value;
        game.Drag(Finger.Place(first), Finger.Place(book!));
        var (second, _) = FindMove(true)!.Value;
        game.Drag(Finger.Place(second), Finger.Place(book!));
        game.Run(.5f);
        Assert.That((first.Parent!.Name, second.Parent), Is.EqualTo(("StickerBoard", book)));
    }

    private static (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => Stage.FindFirst<GameManager>()?.FindMove(isRight);
}
