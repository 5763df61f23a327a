namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence.Book;

public class BooksTests
{
    [Test]
    public void ThreeCardsAreNeverInTheRightOrderAlready()
    {
        Chance.Seed(1);
        for (var deal = 0; deal < 200; deal++)
        {
            int[] cards = [1, 2, 3];
            ZVQMiniGames.Sequence.GameManager.Mix(cards);
            Assert.That(cards, Is.Not.Ordered);
        }
    }

    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Books");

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

    [Test]
    public void WhoOnlyTapsTakesAStickerOutOfAWrongBook()
    {
        using var game = HeadlessGame.Start("Books");
        game.RunUntil(() => FindMove(false) is { Where: not null }, "the stickers");
        game.Run(2);
        var (sticker, book) = FindMove(false)!.Value;
        game.Tap(Finger.Place(sticker));
        game.Run(.6f);
        game.Tap(Finger.Place(sticker));
        Assert.That(Speech.pIsSpeaking, "its name isn't cut");
        game.Run(1);
        game.Tap(Finger.Place(sticker));
        game.Run(2.5f);
        Assert.That(sticker.Parent, Is.EqualTo(book), "a second tap leaves it there");
        game.Tap(Finger.Place(sticker));
        game.Run(.5f);
        Assert.That(sticker.Parent!.Name, Is.EqualTo("StickerBoard"));
    }

    [Test]
    public void TheThirdMistakeShowsFaintlyWhatBelongsThere()
    {
        using var game = HeadlessGame.Start("Books", grade: Grade.Kindergarten);
        for (var tries = 0; tries < 3; tries++)
        {
            while (true)
            {
                game.RunUntil(() => FindMove(false) != null, "the child's turn");
                game.Run(1);
                var (thing, book) = FindMove(false)!.Value;
                var place = Stage.Find("PfStickerMarker01")!.Get<ZVQMiniGames.Sticker>()!;
                Assert.That(place.pText, Is.Empty);
                if (book == null)
                    game.Tap(Finger.Place(thing));
                else
                    game.Drag(Finger.Place(thing), Finger.Place(book));
                if (book == null)
                    break;
            }
        }
        game.RunUntil(() => FindMove(false) != null, "the child's turn");
        var hint = Stage.Find("PfStickerMarker01")!.Get<ZVQMiniGames.Sticker>()!;
        Assert.That(hint.pText, Is.Not.Empty);
        Assert.That(
            Stage.FindFirst<GameManager>()!.pQuestion!.pUserQuestionAnswer!.AnswerAttempts,
            Has.Count.EqualTo(3),
            "each check is reported with its own time"
        );
        var (sticker, first) = FindMove(false)!.Value;
        game.Run(1);
        game.Drag(Finger.Place(sticker), Finger.Place(first!));
        Assert.That(hint.pText, Is.Empty, "a sticker covers it");
    }

    /// <summary>A word that was larger than the others crossed the edge of its label.</summary>
    [Test]
    public void AllWordsOfARowHaveTheSameSize()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: Grade.Second);
        OrvaloContentManager.pSelectedGameID = "2-4-2-1";
        ResourceManager.LoadLevel("Books");
        game.RunUntil(() => FindMove(true) is { Where: not null }, "the words");
        game.Run(3);
        var words = Stage.FindAll<ZVQMiniGames.Sticker>().FindAll(sticker => sticker.pText.Length > 0);
        var sizes = words.ConvertAll(word => word.m_Text!.Transform.WorldScale.X * word.m_Text.CharacterSize);
        Assert.That(sizes, Has.Count.EqualTo(4).And.All.EqualTo(sizes[0]).Within(3).Percent);
    }

    private static (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        Stage.FindFirst<GameManager>()?.FindMove(isRight);
}
