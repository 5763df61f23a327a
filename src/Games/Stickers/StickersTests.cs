namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.StickerBook;

public class StickersTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Stickers");

    [Test]
    public void StickersCanBePulledOutAndMoved()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var menu = Finger.Place(book.FindMenuSticker()!.Owner);
        game.Drag(menu, new Vector2(500, 400));
        AssertAt(new Vector2(500, 400));
        game.Run(2);
        game.Drag(new Vector2(500, 400), new Vector2(300, 300));
        AssertAt(new Vector2(300, 300));
        Shots.Save("stickers");
        game.Drag(menu, new Vector2(1270, 700));
        Assert.That(book.pDroppedItems, Has.Count.EqualTo(1), "beside the page it is gone");
        // A sticker can also be dropped while another finger rests on the screen.
        Finger.Press(new Vector2(30, 300));
        Finger.Press(new Vector2(300, 300), 1);
        Finger.Move(new Vector2(600, 500), 20, 1);
        Finger.Lift(1);
        game.Run(.1f);
        AssertAt(new Vector2(600, 500));
        game.Drag(menu, new Vector2(620, 500));
        Assert.That(book.pDroppedItems, Has.Count.EqualTo(2), "on another sticker it stays");

        // The sticker's animation may move it a little.
        void AssertAt(Vector2 place) =>
            Assert.That(
                Vector2.Distance(book.pDroppedItems.Single()._Widget.GetScreenPosition(), place),
                Is.LessThan(12)
            );
    }

    [Test]
    public void TheListStaysWhileAStickerIsPulledOut()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var list = book.FindMenuSticker()!.Owner.Parent!.Rect!;
        var menu = Finger.Place(book.FindMenuSticker()!.Owner);
        Finger.Press(menu);
        Finger.Move(menu - new Vector2(200, 0));
        var place = list.AnchoredPosition;
        Finger.Move(new Vector2(500, 650));
        Finger.Lift();
        game.Run(1);
        Assert.That(Vector2.Distance(list.AnchoredPosition, place), Is.LessThan(1));
    }

    [Test]
    public void AStickerStaysInTheHandWhileTheOtherTakesANewOne()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var menu = Finger.Place(book.FindMenuSticker()!.Owner);
        game.Drag(menu, new Vector2(500, 400));
        game.Run(2);
        var sticker = book.pDroppedItems[0]._Widget;
        Finger.Press(new Vector2(500, 400));
        Finger.Move(new Vector2(450, 400));
        Finger.Press(menu, 1);
        Finger.Lift(1);
        Finger.Move(new Vector2(300, 300));
        Finger.Lift();
        game.Run(.1f);
        Assert.That(book.pDroppedItems, Has.Count.EqualTo(2));
        Assert.That(Vector2.Distance(sticker.GetScreenPosition(), new Vector2(300, 300)), Is.LessThan(12));
    }

    [Test]
    public void AStickerStaysInItsPlaceHoweverOftenItIsTapped()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var place = new Vector2(500, 400);
        game.Drag(Finger.Place(book.FindMenuSticker()!.Owner), place);
        for (var i = 0; i < 20; i++)
        {
            Finger.Tap(place);
            game.Run(.1f);
        }
        game.Run(2);
        Assert.That(book.pDroppedItems[0]._Widget.GetScreenPosition(), Is.EqualTo(place));
    }

    [Test]
    public void AStickerInTheHandDoesNotSkipAPage()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var next = Finger.Place(book.m_BtnNext.Owner);
        game.Drag(Finger.Place(book.FindMenuSticker()!.Owner), new Vector2(500, 400));
        Finger.Press(new Vector2(500, 400), 1);
        Finger.Move(new Vector2(600, 500), finger: 1);
        game.Tap(next);
        Finger.Lift(1);
        game.Tap(next);
        game.Run(6);
        Assert.That(Stage.FindFirst<OrvaloContentManager>()!.pQuestionIndex, Is.EqualTo(1), "the second page");
    }

    [Test]
    public void ATapOnAnArrowBringsTheNextSticker()
    {
        using var game = StartSticking();
        var first = Stage.FindFirst<ABCBook>()!.FindMenuSticker()!;
        var place = first.GetScreenPosition();
        game.Tap("BtnScrollDown");
        game.Run(2);
        Assert.That(Vector2.Distance(first.GetScreenPosition(), place), Is.GreaterThan(100));
    }

    [Test]
    public void AStickerIsTakenWhereItIsSeen()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var menu = Finger.Place(book.FindMenuSticker()!.Owner);
        game.Drag(menu, new Vector2(500, 400));
        game.Drag(menu, new Vector2(600, 500));
        game.Run(2);
        var (lower, upper) = (book.pDroppedItems[0]._Widget, book.pDroppedItems[1]._Widget);
        var full = new Texture(1, 1);
        full.SetPixel(0, 0, Color.White);
        lower.pSprite = full.ToSprite(Vector2.Zero);
        upper.pSprite = new Texture(1, 1).ToSprite(Vector2.Zero);
        game.Drag(new Vector2(540, 450), new Vector2(300, 400));
        Assert.That(lower.GetScreenPosition().X, Is.LessThan(400), "not the clear corner above it");
        game.Drag(new Vector2(600, 500), new Vector2(800, 500));
        Assert.That(upper.GetScreenPosition().X, Is.GreaterThan(700), "a thin one is taken beside its picture, too");
    }

    [Test]
    public void TheHandPointsAtAStickerInSight()
    {
        using var game = HeadlessGame.Start("Stickers");
        var book = Stage.FindFirst<ABCBook>()!;
        game.RunUntil(() => book._TutorialManager == null, "the end of the guide");
        book._MenuList[ABCBook.STICKER_MENU].pScrollRect!.Place = Vector2.Zero;
        game.Run(.5f);
        game.Tap(Finger.Place(book.FindNext()!.Owner));
        game.Run(.5f);
        Assert.That(book.pDroppedItems, Has.Count.EqualTo(1));
    }

    [Test]
    public void KitchenThingsAreAlwaysPutInTheKitchen()
    {
        using var game = StartSticking();
        var book = Stage.FindFirst<ABCBook>()!;
        var question = new DEZidaz.Content.Question
        {
            Parts =
            [
                new DEZidaz.Content.Asset { AssetType = "Sound", Name = "find-kitchen" },
                new DEZidaz.Content.Asset { AssetType = "Text", Description = "pot" },
            ],
        };
        book.LoadQuestion(question);
        var kitchen = book._BackgroundWidget.pSprite;
        book.LoadQuestion(question);
        Assert.That(book._BackgroundWidget.pSprite, Is.SameAs(kitchen), "not on the next page's beach");
    }

    /// <summary>Starts the game and waits until the tutorial is over and the stickers are there.</summary>
    private static HeadlessGame StartSticking()
    {
        var game = HeadlessGame.Start("Stickers");
        var book = Stage.FindFirst<ABCBook>()!;
        game.RunUntil(
            () => book.FindMenuSticker() != null && book._TutorialManager == null,
            "the stickers and the end of the guide"
        );
        game.Run(.5f);
        return game;
    }
}
