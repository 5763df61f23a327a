namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames.StickerBook;

public class LetterBookTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "LetterBook");

    [Test]
    public void EveryLetterHasAPageOfItsOwn()
    {
        using var game = HeadlessGame.Start("LetterBook");
        var book = Stage.FindFirst<ABCBook>()!;
        var letters = book._ABCBookLetterMenu!.pChildWidgets;
        game.Run(1);
        game.Tap(Finger.Place(letters[2].Owner));
        game.Run(.5f);
        game.Tap("BtnABCSongIcon");
        Assert.That(
            Stage.FindAll<SoundSource>().Exists(source => source is { IsPlaying: true, Clip.Name: "song-c" }),
            "the letter's song"
        );
        game.Tap(Finger.Place(book.FindMenuSticker()!.Owner));
        game.Run(1);
        Assert.That(book.pDroppedItems.Single()._Widget.Name, Does.StartWith(letters[2].Name.ToLowerInvariant()));
        game.Tap(Finger.Place(book.m_BtnNext.Owner));
        Assert.That(book.pDroppedItems, Is.Empty);
        Assert.That(letters.IndexOf(book._ABCBookLetterMenu.pSelectedWidget!), Is.EqualTo(3));
    }

    /// <summary>A chair doesn't begin with the sound of "c".</summary>
    [TestCase("A", "apple", "acorn arm")]
    [TestCase("C", "cat", "chair cheese")]
    [TestCase("E", "egg", "ear eat")]
    [TestCase("Q", "queen", "")]
    [TestCase("T", "tree", "thumb")]
    public void WordsOnAPageBeginWithItsSound(string letter, string fits, string others)
    {
        using var game = HeadlessGame.Start("LetterBook");
        var book = Stage.FindFirst<ABCBook>()!;
        book.MenuLetterClicked(book._ABCBookLetterMenu!.pChildWidgets.Find(widget => widget.Name == letter)!);
        var stickers = book._MenuList[0].pChildWidgets.ConvertAll(sticker => sticker.Name);
        Assert.That(stickers, Has.Member(fits).And.None.AnyOf([.. others.Split(' ')]));
    }

    [Test]
    public void InALessonItsLettersFollowEachOther()
    {
        using var game = HeadlessGame.Start("LetterBook");
        var book = Stage.FindFirst<ABCBook>()!;
        var letters = book._ABCBookLetterMenu!;
        OrvaloContentManager.pSelectedGame = new UserProductMap { Skill = [new Skill { Description = "e r l b" }] };
        game.Run(1);
        game.Tap(Finger.Place(letters.pChildWidgets.Find(letter => letter.Name == "B")!.Owner));
        game.Tap(Finger.Place(book.FindMenuSticker()!.Owner));
        game.Run(1);
        game.Tap(Finger.Place(book.m_BtnNext.Owner));
        Assert.That(letters.pSelectedWidget!.Name, Is.EqualTo("E"));
    }
}
