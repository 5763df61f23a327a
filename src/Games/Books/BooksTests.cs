namespace Zidaz.Tests;

using DEZidaz;

public class BooksTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Books", ChestTests.FindMove);

    [Test]
    public void AStickerTakesTheOthersPlace()
    {
        using var game = HeadlessGame.Start("Books");
        game.RunUntil(() => ChestTests.FindMove(true) is { Where: not null }, "the stickers");
        game.Run(2);
        var (first, book) = ChestTests.FindMove(true)!.Value;
        game.Drag(Finger.Place(first), Finger.Place(book!));
        var (second, _) = ChestTests.FindMove(true)!.Value;
        game.Drag(Finger.Place(second), Finger.Place(book!));
        game.Run(.5f);
        Assert.That((first.Get<UIWidget>()!.pVisible, second.Get<UIWidget>()!.pVisible), Is.EqualTo((true, false)));
    }
}
