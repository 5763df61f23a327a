namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames.SearchMode;

public class SearchTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Search");

    [Test]
    public void OlderChildrenFindMore([Values(Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade) =>
        GamePlayer.Play(Play.Right, "Search", grade);

    /// <summary>The button and a touch on the telescope skip it; a touch beside the telescope doesn't.</summary>
    [Test]
    public void WhoSkipsTheGuideHearsTheQuestion([Values] bool byButton)
    {
        using var game = HeadlessGame.Start("Search");
        var guide = Stage.FindFirst<TutorialManager>()!;
        var view = Stage.FindAll<Binoculars>(inactive: true)[0];
        game.RunUntil(() => guide.IsActive && !guide.pIsTutorialPaused && view.IsActive, "the guide");
        game.Run(1);
        game.Tap(new Vector2(1000, 500));
        Assert.That(guide != null, "a touch in the dark");
        if (byButton)
            game.Tap("BtnSkip");
        else
            game.Tap(Finger.Place(view.Owner));
        Assert.That(guide == null);
        var asked = Stage
            .FindFirst<GameManager>()!
            .pQuestion!.Parts!.Select(part => part.pVO)
            .OfType<SoundClip>()
            .ToArray();
        game.RunUntil(() => Speech.IsSaying(asked), "the question");
    }

    /// <summary>
    /// A thing counts as a decoy if it is asked for, or if it shares a category, rhyme or first letter with all right answers.
    /// </summary>
    [TestCase("boat", "whale jellyfish crab", 1)]
    [TestCase("car", "bus train", 1)]
    [TestCase("bee", "key three", 1)]
    [TestCase("hat", "shoe sock", 0)]
    [TestCase("shape:sphere", "plum yarn", 1)]
    [TestCase("shape:cube", "gift ice", 0)]
    public void ALandHasNothingThatCouldBeTakenForItsStickers(string asked, string right, int decoys)
    {
        var question = new Question
        {
            Name = asked,
            Answers = [.. right.Split(' ').Select(name => new Answer { Name = name, IsCorrectAnswer = true })],
        };
        Assert.That(new Land("PfSearchHarbour", "boat tree shape:sphere").CountDecoys(question), Is.EqualTo(decoys));
    }

    [Test]
    public void TheLandWithTheFewestDecoysIsSearched()
    {
        using var game = HeadlessGame.Start("Search", grade: Grade.First);
        var search = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => search.FindMove(true) != null, "the child's turn");
        var decoys = search
            ._BackgroundTemplates.Zip(search._BackgroundThings)
            .ToDictionary(land => land.First, land => new Land(land.First, land.Second).CountDecoys(search.pQuestion!));
        Assert.That(decoys[decoys.Keys.Single(land => Stage.Find(land) != null)], Is.EqualTo(decoys.Values.Min()));
    }

    [Test]
    public void TheCheckmarkChoosesItsSticker()
    {
        using var game = HeadlessGame.Start("Search");
        var search = Stage.FindFirst<GameManager>()!;
        var screen = Stage.FindFirst<UiSearchMode>()!;
        game.RunUntil(() => search.FindMove(true) != null, "the child's turn");
        var sticker = BringIntoView(game, true);
        screen.SetCheckmarkOnTarget(sticker.Get<UiSearchItem>(), screen._Binoculars.Transform, true);
        game.Tap("BtnCheckmark");
        Assert.That(screen._StickerCount.pText, Does.StartWith("1/"));
    }

    [Test]
    public void AHiddenWordIsFoundAtTheEdgeOfItsCard()
    {
        using var game = HeadlessGame.Start("Search", grade: Grade.Second);
        var search = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => search.FindMove(true) != null, "the child's turn");
        var word = BringIntoView(game, true);
        game.Tap(Finger.Place(word) + new Vector2(64, 0));
        Assert.That(search._UIMain._StickerCount.pText, Does.StartWith("1/"));
    }

    /// <summary>After the fourth mistake the game finds a sticker, once the child lets go of the telescope.</summary>
    [Test]
    public void WhoMovesTheTelescopeIsHelpedToo()
    {
        using var game = HeadlessGame.Start("Search", grade: Grade.Second);
        var search = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => search.FindMove(true) != null, "the child's turn");
        game.Tap(Finger.Place(BringIntoView(game, false)));
        game.RunUntil(() => !Speech.pIsSpeaking, "the end of the comfort");
        game.Run(2);
        search.mMistakes.Add(null);
        search.mMistakes.Add(null);
        game.Tap(Finger.Place(BringIntoView(game, false)));
        var question = search.pQuestion;
        Finger.Press(new Vector2(300, 600));
        for (var way = 0; way < 20; way++)
            Finger.Move(new Vector2(300 + way % 2 * 60, 600), 30);
        Finger.Lift();
        game.RunUntil(() => search.pQuestion != question, "the next question");
    }

    [Test]
    public void AWideQuestionCoversNoSticker()
    {
        using var game = HeadlessGame.Start("Search");
        var search = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => search.FindMove(true) != null, "the child's turn");
        search._UIGameHUD!.SetQuestion(null, "a long word");
        game.Run(.1f);
        var card = Stage.Find("Question")!.Rect!;
        var covered =
            from land in search._BackgroundTemplates
            from sticker in Library.Load<Template>(land)!.Copy(search._UIMain.Owner).FindChild("Stickers")!.Children
            where CanvasHitTest.TryGetLocal(card, Finger.Place(sticker), out var place) && card.Rect.Contains(place)
            select $"{land}/{sticker.Name}";
        Assert.That(covered, Is.Empty);
    }

    [Test]
    public void TheButtonsWorkAfterTwoFingersHaveMovedTheTelescope()
    {
        using var game = HeadlessGame.Start("Search");
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the child's turn");
        Finger.Press(new Vector2(400, 300));
        Finger.Move(new Vector2(600, 300), 60);
        Finger.Press(new Vector2(900, 300), 1);
        game.Run(.5f);
        for (var way = 10; way < 100; way += 10)
        {
            Finger.Move(new Vector2(600 + way, 300), 1);
            Finger.Move(new Vector2(900 - way, 300), 1, 1);
        }
        Finger.Lift();
        Finger.Lift(1);
        Assert.That(Stage.Find("BtnHelp")!.Get<UIWidget>()!.pInteractableInHierarchy);
    }

    /// <param name="isShort">True if the other hand taps the screen, false if it stays there.</param>
    [TestCase(true)]
    [TestCase(false)]
    public void TheTelescopeStaysWithTheFingerThatPullsIt(bool isShort)
    {
        using var game = HeadlessGame.Start("Search");
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the child's turn");
        var glass = Stage.FindFirst<Binoculars>()!;
        Finger.Press(glass.pArea.Center);
        Finger.Move(new Vector2(500, 350), 30);
        Finger.Press(new Vector2(1000, 100), 1);
        if (isShort)
            Finger.Lift(1);
        Finger.Move(new Vector2(800, 350), 30);
        game.Run(1);
        Assert.That(Vector2.Distance(glass.pArea.Center, new Vector2(800, 350)), Is.LessThan(60));
    }

    /// <summary>The child's coins would stand right behind its first digit.</summary>
    [Test]
    public void TheCounterIsGoneWhenTheRewardComes()
    {
        using var game = HeadlessGame.Start("Search");
        var search = Stage.FindFirst<GameManager>()!;
        for (; !search._UIRewardDB!.Owner.IsActive; game.Run(.5f))
            if (search.FindMove(true) != null)
                game.Tap(Finger.Place(BringIntoView(game, true)));
        Assert.That(search._UIMain._StickerCount.pVisible, Is.False);
    }

    /// <summary>Every sticker in the catalogue has a picture, which is unloaded with it.</summary>
    [Test]
    public void TheCatalogueShowsItsStickers()
    {
        using var game = HeadlessGame.Start("Search");
        SearchModeData.Init();
        game.RunUntil(() => SearchModeData.pIsReady, "the catalogue");
        Assert.That(
            Enumerable
                .Range(0, SearchModeData.GetNumStickers())
                .Select(index => SearchModeData.GetSprite(SearchModeData.GetTextureName(index)!)),
            Is.Not.Empty.And.All.Not.Null
        );
        Assert.That(SearchModeData.GetTextureName(SearchModeData.GetNumStickers()), Is.Null);
        SearchModeData.UnInit();
        Assert.That(SearchModeData.GetTexture("star"), Is.Null);
    }

    private static SceneObject BringIntoView(HeadlessGame game, bool isRight)
    {
        var search = Stage.FindFirst<GameManager>()!;
        while (search.FindMove(isRight) is { Where: { } place } move)
            game.Drag(Finger.Place(move.What), Finger.Place(place));
        game.Run(1);
        return search.FindMove(isRight)!.Value.What;
    }
}
