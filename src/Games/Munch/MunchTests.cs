namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Chompel.Book;

public class MunchTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Munch");

    /// <summary>From first grade on, the child draws a path and presses a button to munch.</summary>
    [TestCase(Grade.First)]
    [TestCase(Grade.Second)]
    public void AFingerLeadsTheHopper(Grade grade) => GamePlayer.Play(Play.Right, "Munch", grade);

    [Test]
    public void ATapLeadsTheHopperToo()
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var goal = play.FindWay(true)![^1];
        game.Tap(Finger.Place(play._TileManager.GetTile(goal).pObject));
        game.RunUntil(() => play._CharacterController._CurrentPosition == goal, "the tile that was tapped");
        game.Run(1);
        var munched = play.pNumOfAnswerAttempts;
        game.Tap("Hud/BtnMunch");
        Assert.That(play.pNumOfAnswerAttempts, Is.EqualTo(munched + 1));
    }

    /// <summary>The reward comes two seconds after the last bite.</summary>
    [Test]
    public void WhoWantsToLeaveAtTheEndStillGetsTheReward()
    {
        using var game = HeadlessGame.Start("Munch");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.FindMove(true) != null, "the board");
        play.OnGameComplete();
        game.Tap("BtnBack");
        game.RunUntil(() => Stage.FindFirst<UIRewardsDBZVQ>() is { pVisible: true }, "the reward");
    }

    [Test]
    public void TheConsoleChangesTheBoard()
    {
        using var game = HeadlessGame.Start("Munch");
        game.Run(1);
        var tiles = Stage.FindFirst<TileManager>()!;
        var old = tiles.pTiles;
        var columns = tiles.pColumns;
        Assert.That(ZVConsole.Execute("resetlevel"));
        game.Run(1);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(tiles.pTiles != old);
            Assert.That(tiles.pColumns, Is.EqualTo(columns));
            Assert.That(ZVConsole.Execute("changegrade kindergarten"));
        }
        game.Run(1);
        Assert.That((Stage.FindFirst<GameManager>()!._Grade, tiles.pColumns), Is.EqualTo((Grade.Kindergarten, 5)));
    }

    [Test]
    public void TheMeadowIsPavedBeyondTheBoard()
    {
        using var game = HeadlessGame.Start("Munch");
        game.RunUntil(() => Stage.FindFirst<TileManager>()?.pTiles != null, "the board");
        var board = Stage.FindFirst<TileManager>()!;
        var beyond = Stage.Find("Board/Beyond")!.Children.ToArray();
        Assert.That(beyond, Has.Length.EqualTo((board.pRows + 2) * (board.pColumns + 8)));
        var corner = new Vector3(board.GetWorldPosition(new TilePosition(0, 0)), 3);
        Assert.That(
            beyond.Min(tile => Vector3.Distance(tile.Transform.Position, corner)),
            Is.LessThan(.01f),
            "tile behind tile"
        );
    }

    [Test]
    public void ANewChildIsShownTheWay()
    {
        using var game = HeadlessGame.Start("Munch");
        for (var i = 0; i < 20 && Stage.FindFirst<GameManager>()!._TutorialManager != null; i++)
            game.Run(1);
        var tiles = Stage.FindFirst<TileManager>()!;
        var place = Stage.FindFirst<Character>()!._CurrentPosition;
        Assert.That(tiles.GetTile(place).pAnswer!.pIsCorrect, "The hopper stands on a right answer.");
    }

    [Test]
    public void WhoTapsElsewhereIsShownTheMunchButtonAgain()
    {
        using var game = HeadlessGame.Start("Munch", grade: Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._TutorialManager!.GetStepName() == "EnableMunch", "the apple's turn");
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        game.Tap(Finger.Place(play._TileManager.All().First().pObject));
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("munch-guide-munch")), "the request again");
        Assert.That(play._HintManager!._AnimObject!.Active, "the hand");
    }

    /// <summary>Not for the right tile: only the munch button works.</summary>
    [Test]
    public void WhoWaitsOrNeedsHelpIsAskedForTheMunchButtonAgain()
    {
        using var game = HeadlessGame.Start("Munch", grade: Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._TutorialManager!.GetStepName() == "EnableMunch", "the apple's turn");
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        game.RunUntil(() => Speech.pIsSpeaking, "a reminder");
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("munch-guide-munch")));
        game.RunUntil(() => !Speech.pIsSpeaking, "silence");
        game.Tap("BtnHelp");
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>("munch-guide-munch")));
    }

    /// <summary>In first grade, the first board has only one right answer.</summary>
    [TestCase(Grade.First)]
    [TestCase(Grade.Second)]
    public void TheGuidePraisesAndThenLightsUpWhatTastesGood(Grade grade)
    {
        using var game = HeadlessGame.Start("Munch", grade: grade);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._UiHUD._MunchBtn!.pVisible, "the apple that the guide points at");
        game.Tap("Hud/BtnMunch");
        SoundClip? praise = null;
        game.RunUntil(
            () => (praise = Array.Find(play._CorrectVO._Clips, clip => Speech.IsSaying(clip))) != null,
            "the praise"
        );
        var praised = Clock.Game;
        game.RunUntil(() => !Speech.IsSaying(praise), "its end");
        Assert.That(Clock.Game - praised, Is.GreaterThan(praise!.Length - .2f), "it isn't cut off");
        game.RunUntil(() => play._TutorialManager!.GetStepName() == "FlashAnswers", "what tastes good");
        game.Run(.1f);
        var answers = ((ChompelTutorialManager)play._TutorialManager!).GetTileList()._AnswerTiles;
        Assert.That(
            answers.ConvertAll(answer => answer._BackgroundRenderer!.Color),
            Is.Not.Empty.And.None.EqualTo(Color.White)
        );
    }

    /// <summary>The path that the tutorial draws, and the highlighted answers.</summary>
    [TestCase("DrawPath")]
    [TestCase("FlashAnswers")]
    public void WhoLeavesTheGuideFindsTheBoardAsItWas(string step)
    {
        using var game = HeadlessGame.Start("Munch");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null, "the board");
        var look = Look();
        game.RunUntil(() => play._TutorialManager!.GetStepName() == step && Look() != look, "what the guide shows");
        game.Tap("GuideArrow/BtnLeaveGuide");
        game.Run(1);
        Assert.That(Look(), Is.EqualTo(look));

        string Look() =>
            play._CharacterPath._LineRenderer.Enabled
            + string.Concat(play._TileManager.All().Select(tile => tile.pAnswer!._BackgroundRenderer!.Color));
    }

    /// <summary>A picture moves to the side, a word upwards.</summary>
    [TestCase(Grade.Preschool)]
    [TestCase(Grade.Second)]
    public void TheHopperLeavesWhatItStandsOnInSight(Grade grade)
    {
        using var game = HeadlessGame.Start("Munch", grade: grade);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.pQuestion != null, "the board");
        var tile = Stage.FindFirst<TileManager>()!.All().First(tile => tile.pType == TileType.CONTENT);
        Stage.FindFirst<Character>()!.SetPosition(tile.pPosition._Row, tile.pPosition._Column);
        game.Run(.5f);
        var hopper = Stage.Find("Hopper/Body")!.GetBelow<SkinnedRenderer>()!.WorldBox;
        var answer = tile.pAnswer!._ContentObject!.GetAllBelow<Renderer>()
            .Select(part => part.WorldBox)
            .MaxBy(box => box.Size.X);
        var gap = Vector3.Abs(hopper.Center - answer.Center) - (hopper.Size + answer.Size) / 2;
        Assert.That(Math.Max(gap.X, gap.Y), Is.GreaterThan(-.2f));
    }

    [Test]
    public void WhoTapsABushMunchesNothingBesideIt()
    {
        using var game = HeadlessGame.Start("Munch", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play._TutorialManager == null, "the child's turn");
        game.Run(6);
        var answer = play._TileManager.All().First(tile => tile.pType == TileType.CONTENT);
        var bush = play._TileManager.GetNeighbourTiles(answer.pPosition)[0];
        bush.pType = TileType.BLOCKED;
        play._CharacterController.SetPosition(answer.pPosition._Row, answer.pPosition._Column);
        var munched = play.pNumOfAnswerAttempts;
        game.Tap(Finger.Place(bush.pObject));
        game.Run(1);
        Assert.That(play.pNumOfAnswerAttempts, Is.EqualTo(munched));
        game.Tap(Finger.Place(answer.pObject));
        game.Run(1);
        Assert.That(play.pNumOfAnswerAttempts, Is.EqualTo(munched + 1));
    }

    [Test]
    public void AHandThatRestsOnAnAnswerDoesNotChooseIt()
    {
        using var game = HeadlessGame.Start("Munch");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play._TutorialManager == null, "the child's turn");
        game.Run(6);
        Finger.Press(Finger.Place(play.FindMove(false)!.Value.What), 1);
        game.Run(1);
        game.Tap(Finger.Place(play.FindMove(true)!.Value.What));
        game.Run(3);
        Finger.Lift(1);
        game.Run(3);
        Assert.That((play.pNumOfAnswerAttempts, play.mMistakes.pTotal), Is.EqualTo((1, 0)));
    }

    /// <summary>For example the finger of a child who taps again while it is being praised.</summary>
    [Test]
    public void AFingerFromTheLastBoardChoosesNothingOnTheNext()
    {
        using var game = HeadlessGame.Start("Munch");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play._TutorialManager == null, "the child's turn");
        game.Run(6);
        var question = play.pQuestion;
        play.BoardCleared();
        Finger.Press(Finger.Place(play._TileManager.All().First().pObject));
        game.RunUntil(() => play.pQuestion != question, "the next board");
        game.Run(6);
        Finger.Lift();
        game.Run(1);
        Assert.That(play._CharacterController._CurrentPosition, Is.EqualTo(play._CharacterController.pStartPosition));
    }

    [Test]
    public void WhoAsksForHelpDuringThePraiseHearsOnlyTheNextQuestion()
    {
        using var game = HeadlessGame.Start("Munch");
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play._TutorialManager == null, "the child's turn");
        game.Run(6);
        var question = play.pQuestion!;
        var prompt = GameManager.GetPromptVOs(question.Parts);
        while (play.FindMove(true) is { } move)
        {
            game.Tap(Finger.Place(move.What));
            game.Run(3);
        }
        Assert.That(Speech.pIsSpeaking, "the praise");
        game.Tap("BtnHelp");
        while (play.pQuestion == question)
        {
            Assert.That(Speech.IsSaying([.. prompt]), Is.False, "the last question again");
            game.Run(.1f);
        }
    }

    [Test]
    public void AHopperThatHasLostItsLastHeartStops()
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var hopper = play._CharacterController;
        foreach (var tile in play._TileManager.All())
            tile.pType = TileType.EMPTY;
        hopper._NumLives = 1;
        game.Tap(Finger.Place(play._TileManager.All().First().pObject));
        hopper.TakeHit(hopper.Owner);
        var place = hopper._CurrentPosition;
        game.Run(2);
        Assert.That(hopper._CurrentPosition, Is.EqualTo(place));
    }

    /// <summary>The other hand may munch the last answer while a finger is still drawing.</summary>
    [Test]
    public void AWayVanishesWithItsBoard()
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var place = play._CharacterController._CurrentPosition;
        Finger.Press(Finger.Place(play._TileManager.GetTile(place).pObject));
        Finger.Move(Finger.Place(play._TileManager.GetNeighbourTiles(place)[0].pObject));
        Assert.That(play._CharacterPath._LineRenderer.Enabled, "the way is drawn");
        play.BoardCleared();
        Finger.Lift();
        Assert.That(play._CharacterPath._LineRenderer.Enabled, Is.False);
    }

    [Test]
    public void AWayCountsThoughTheFingerSlipsOffTheBoard([Values] bool isHandOnTheBoard)
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var tiles = play._TileManager;
        var row = Enumerable
            .Range(0, tiles.pRows)
            .First(row => !tiles.IsSpecialTile(row, 0) && !tiles.IsSpecialTile(row, 1));
        play._CharacterController.SetPosition(row, 1);
        var edge = Finger.Place(tiles.GetTile(new TilePosition(row, 0)).pObject);
        Finger.Press(Finger.Place(tiles.GetTile(new TilePosition(row, 1)).pObject));
        if (isHandOnTheBoard)
            Finger.Press(Finger.Place(tiles.GetTile(new TilePosition(row, 3)).pObject), 1);
        Finger.Move(edge - new Vector2(170, 0), 24);
        Finger.Lift();
        game.Run(1);
        Assert.That(play._CharacterController._CurrentPosition, Is.EqualTo(new TilePosition(row, 0)));
    }

    /// <summary>Next to a word, they are on the tile below.</summary>
    [Test]
    public void TheHopperCanBeLedByItsFeet()
    {
        using var game = StartDrawing(Grade.Second);
        var play = Stage.FindFirst<GameManager>()!;
        var tiles = play._TileManager;
        var word = tiles.All().First(tile => tile.pType == TileType.CONTENT);
        foreach (var tile in tiles.All().Where(tile => tile != word))
            tile.pType = TileType.EMPTY;
        play._CharacterController.SetPosition(word.pPosition._Row, word.pPosition._Column);
        game.Run(.5f);
        var body = Stage.Find("Hopper/Body")!.GetBelow<SkinnedRenderer>()!.WorldBox;
        var feet = Camera.Main!.WorldToScreen(body.Center with { Y = body.Min.Y + .1f });
        var goal = word.pPosition + new TilePosition(0, word.pPosition._Column > 0 ? -1 : 1);
        game.Drag(new Vector2(feet.X, feet.Y), Finger.Place(tiles.GetTile(goal).pObject));
        game.Run(1);
        Assert.That(play._CharacterController._CurrentPosition, Is.EqualTo(goal));
    }

    /// <summary>The other hand may already be at the apple.</summary>
    [Test]
    public void TheHopperMunchesNothingOnItsWay()
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var tiles = play._TileManager;
        var hopper = play._CharacterController;
        var wrong = tiles.All().First(tile => tile.pType == TileType.CONTENT && !tile.pAnswer!.pIsCorrect);
        foreach (var tile in tiles.All().Where(tile => tile != wrong))
            tile.pType = TileType.EMPTY;
        var beside = tiles.GetNeighbourTiles(wrong.pPosition);
        hopper.SetPosition(beside[0].pPosition._Row, beside[0].pPosition._Column);
        game.Run(.5f);
        Finger.Press(Finger.Place(beside[0].pObject));
        Finger.Move(Finger.Place(wrong.pObject));
        Finger.Move(Finger.Place(beside[^1].pObject));
        Finger.Lift();
        game.RunUntil(() => hopper._CurrentPosition == wrong.pPosition, "the answer on its way");
        var munched = play.pNumOfAnswerAttempts;
        Finger.Tap("Hud/BtnMunch");
        game.RunUntil(() => !hopper._IsContinuousMove, "the end of its way");
        Assert.That((hopper._CurrentPosition, play.pNumOfAnswerAttempts), Is.EqualTo((beside[^1].pPosition, munched)));
    }

    /// <summary>A diagonal tile, one behind another, and one that is first reported when the finger lifts.</summary>
    [TestCase(1, 1, 10)]
    [TestCase(0, 2, 1)]
    [TestCase(0, 1, 0)]
    public void ASlantingOrQuickFingerLeadsTheHopper(int rows, int columns, int ticks)
    {
        using var game = StartDrawing();
        var play = Stage.FindFirst<GameManager>()!;
        var tiles = play._TileManager;
        foreach (var tile in tiles.All())
            tile.pType = TileType.EMPTY;
        var goal = new TilePosition(1 + rows, 1 + columns);
        play._CharacterController.SetPosition(1, 1);
        var end = Finger.Place(tiles.GetTile(goal).pObject);
        Finger.Press(Finger.Place(tiles.GetTile(new TilePosition(1, 1)).pObject));
        Finger.Move(end, ticks);
        Inputs.ReportTouch(0, TouchPhase.Ended, end);
        game.Run(2);
        Assert.That(play._CharacterController._CurrentPosition, Is.EqualTo(goal));
    }

    /// <summary>The first task of second grade.</summary>
    [Test]
    public void NoBeeSitsWhereWordsShouldRhymeWithKey()
    {
        using var game = StartDrawing(Grade.Second);
        var play = Stage.FindFirst<GameManager>()!;
        for (var time = 0; time < 10; time++)
        {
            play.ClearEnemies();
            play.GenerateEnemies();
            Assert.That(Stage.FindFirst<Enemy>(), Is.Null);
        }
    }

    [Test]
    public void ABeeNeedsAFreeTileAwayFromTheHopper()
    {
        using var game = HeadlessGame.Start("Munch");
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.pQuestion != null, "the board");
        var tiles = Stage.FindFirst<TileManager>()!;
        var hopper = Stage.FindFirst<Character>()!;
        var bee = new SceneObject("Bee").Add<Bug>();
        var row = hopper.pStartPosition._Row;
        var column = hopper.pStartPosition._Column - 1;
        tiles.InitializeTileData(
            new TileType[tiles.pRows, tiles.pColumns],
            Stage.FindFirst<GameManager>()!._GameDataConfig._TileData
        );
        hopper.SetPosition(row, column);
        var places = 0;
        while (bee.Initialize(tiles, 0, hopper))
            places++;
        Assert.That(places, Is.EqualTo(tiles.pRows * tiles.pColumns - 2));
        Assert.That(tiles.IsEmptyTile(row, column));
    }

    /// <summary>A creature that comes out of a portal there would be trapped.</summary>
    [Test]
    public void ABeeClosesNoCorner()
    {
        using var game = HeadlessGame.Start("Munch", grade: Grade.Kindergarten);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.pQuestion != null, "the board");
        var tiles = Stage.FindFirst<TileManager>()!;
        var hopper = Stage.FindFirst<Character>()!;
        var bee = new SceneObject("Bee").Add<Bug>();
        var map = new TileType[tiles.pRows, tiles.pColumns];
        for (var cell = 0; cell < map.Length; cell++)
            map[cell / tiles.pColumns, cell % tiles.pColumns] = TileType.CONTENT;
        map[0, 0] = map[1, 0] = TileType.EMPTY;
        map[0, 1] = TileType.BLOCKED;
        for (var time = 0; time < 10; time++)
        {
            tiles.InitializeTileData(map, Stage.FindFirst<GameManager>()!._GameDataConfig._TileData);
            Assert.That(bee.Initialize(tiles, 0, hopper));
            Assert.That(tiles.IsEmptyTile(1, 0), "the only way out of the corner");
        }
    }

    [Test]
    public void FewRightAnswersAndManyLivesAreEnough()
    {
        using var game = HeadlessGame.Start("Munch", grade: Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        var hopper = Stage.FindFirst<Character>()!;
        game.RunUntil(() => play.pQuestion != null && play._TutorialManager == null, "the child's turn");
        play.pGameData._Lives = 5;
        var answers = play.pQuestion!.Answers!;
        play.LoadAnswer([
            answers.Find(answer => answer.IsCorrectAnswer)!,
            .. answers.Where(answer => !answer.IsCorrectAnswer),
        ]);
        Assert.That(
            play._TileManager.All().Count(tile => tile.pType == TileType.CONTENT && tile.pAnswer!.pIsCorrect),
            Is.EqualTo(play._UiHUD._UIMenu.pChildWidgets.Count),
            "as many as are wanted"
        );
        for (var lives = 4; lives >= 0; lives--)
        {
            Assert.That(Stage.FindFirst<UIGenericDB>(), Is.Null, $"{lives + 1} lives are left");
            hopper.UpdateHealth(false, false);
            game.Run(lives > 0 ? 3 : .1f);
        }
        var comforted = Clock.Game;
        game.RunUntil(() => !Speech.IsSaying(play._LoseVO), "the end of the words of comfort");
        Assert.That(Clock.Game - comforted, Is.GreaterThan(play._LoseVO!.Length - .2f), "they aren't cut off");
        game.RunUntil(() => Stage.FindFirst<UIGenericDB>() != null, "the end");
    }

    [Test]
    public void AWayIsDrawnFromTileToTile()
    {
        var owner = new SceneObject("Way");
        var path = owner.Add<CharacterPath>();
        path._LineRenderer = owner.Add<LineRenderer>();
        foreach (var (row, column) in new[] { (0, 0), (0, 1), (1, 2), (1, 1), (0, 1), (0, 0), (1, 0) })
            path.AddNode(new TilePosition(row, column), default);
        Assert.That(
            path.pPathWayPoints!.Select(node => node._TilePosition),
            Is.EqualTo(new TilePosition[] { new(0, 0), new(1, 0) })
        );
        Assert.That(path.GetNextNode(new TilePosition(0, 0))?._TilePosition, Is.EqualTo(new TilePosition(1, 0)));
    }

    /// <summary>Starts a game and runs it until the tutorial is over and the child can draw paths.</summary>
    private static HeadlessGame StartDrawing(Grade grade = Grade.First)
    {
        var game = HeadlessGame.Start("Munch", grade: grade);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play._UiHUD._MunchBtn!.pVisible, "the apple that the guide points at");
        game.Tap("Hud/BtnMunch");
        game.RunUntil(() => play._TutorialManager == null, "the child's turn");
        game.Run(6);
        return game;
    }
}
