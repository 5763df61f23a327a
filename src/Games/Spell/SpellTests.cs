namespace Zidaz.Tests;

using ZVQMiniGames;
using ZVQMiniGames.Sequence.ChompelSpelling;

public class SpellTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Spell", DEZidaz.Grade.Kindergarten);

    [Test]
    public void WhoKnowsTheGameHearsItsFirstWord()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        DEZidaz.UserState.AddTutorial("SpellGuide");
        DEZidaz.ResourceManager.LoadLevel("Spell");
        game.RunUntil(() => !DEZidaz.ResourceManager.pLevelLoading, "the game once more");
        game.RunUntil(() => Stage.FindFirst<GameManager>() is { pQuestion: not null }, "the question");
        var word = Stage.FindFirst<GameManager>()!.pQuestion!.GetVOs()[^1];
        game.RunUntil(() => DEZidaz.Speech.IsSaying(word), "its voice");
    }

    /// <summary>Sends the hopper to a letter and taps the munch button there. Returns false while that isn't possible.</summary>
    private static bool Munch(HeadlessGame game, bool isRight)
    {
        if (Stage.FindFirst<GameManager>() is not { pQuestion: not null } play)
            return false;
        var hopper = play.mCharacterController;
        var letter = play
            .m_BoardManager.pBoard.pTiles.Cast<Tile>()
            .Where(tile =>
                tile.pObjectOnTile is { IsActive: true } on
                && on.Get<TileContent>() != null
                && play.IsNext(tile) == isRight
            )
            .MaxBy(tile => tile.pIndex == hopper._CurrentPosition);
        if (letter == null || !hopper.pIsIdle)
            return false;
        if (letter.pIndex != hopper._CurrentPosition)
        {
            game.Tap(Finger.Place(letter.pSceneObject));
            for (var wait = 0; wait < 12 && letter.pIndex != hopper._CurrentPosition || !hopper.pIsIdle; wait++)
                game.Run(.3f);
        }
        if (
            letter.pIndex != hopper._CurrentPosition
            || play._UiHUD._MunchBtn is not { pVisible: true, pInteractableInHierarchy: true }
        )
            return false;
        game.Tap("Hud/BtnMunch");
        game.Run(.2f);
        return true;
    }

    [TestCase(DEZidaz.Grade.Kindergarten)]
    [TestCase(DEZidaz.Grade.Second)]
    public void WhoMeetsSomebodyGoesOn(DEZidaz.Grade grade)
    {
        using var game = HeadlessGame.Start("Spell", grade: grade);
        game.Run(5);
        var play = Stage.FindFirst<GameManager>()!;
        var hopper = Stage.FindFirst<Character>()!;
        foreach (
            var tile in play
                .m_BoardManager.pBoard.pTiles.Cast<Tile>()
                .Where(tile => tile.pObjectOnTile != null && tile.pObjectOnTile.Get<Enemy>() != null)
                .ToArray()
        )
        {
            var step = new TileIndex(0, tile.pIndex._Col == 0 ? -1 : 1);
            hopper.SetPosition(tile.pIndex._Row, tile.pIndex._Col - step._Col);
            play.OnPathDirectionInput(step);
            game.Run(5);
            Assert.That(hopper.pIsIdle, tile.pObjectOnTile!.Name);
            Assert.That(play.mCharacterPath.pIsInputEnabled, tile.pObjectOnTile.Name);
        }
    }

    /// <summary>The longest words have six letters, such as "flower".</summary>
    [Test]
    public void ALongWordLeavesTheLoudspeakerFree()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Second);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null, "the word");
        play._UiHUD._UIMenu.ClearChildren();
        play._UiHUD.CreateAnswerMenu(6);
        game.Run(.5f);
        var last = play._UiHUD._UIMenu.pChildWidgets[^1].Owner;
        var space = Finger.Place(Stage.Find("BtnSpeaker")!).X - Finger.Place(last).X;
        Assert.That(space, Is.GreaterThan(last.Rect!.Rect.Width));
    }

    [Test]
    public void ATapLeadsToWhereTheBeeWas()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.First);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play.mCharacterPath.pIsInputEnabled, "the word");
        var bee = Stage.FindFirst<EnemyBug>()!;
        var tile = play.m_BoardManager.pBoard.GetTile(bee._Position)!;
        bee.OnCollisionWithPlayer(play.mCharacterController.Owner);
        game.Run(1);
        game.Tap(Finger.Place(tile.pSceneObject));
        game.RunUntil(() => play.mCharacterController._CurrentPosition == tile.pIndex, "the tile that is free now");
    }

    [Test]
    public void WhoListensAgainDuringTheGuideCanStillMunch()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play.mCharacterPath.pIsInputEnabled, "the word");
        var board = play.m_BoardManager.pBoard;
        game.Run(1);
        var letter = board.GetTile(play.GetNextCorrectTileIndex())!;
        game.Tap(Finger.Place(letter.pSceneObject));
        game.RunUntil(() => play._TutorialManager!.GetStepName() == "EnableMunch", "the apple's turn");
        play.OnPromptDone(true);
        foreach (var tile in new[] { board.pTiles.Cast<Tile>().First(tile => tile.pObjectOnTile == null), letter })
        {
            game.RunUntil(() => !DEZidaz.Speech.pIsSpeaking, "silence");
            game.Tap(Finger.Place(tile.pSceneObject));
            Assert.That(DEZidaz.Speech.IsSaying(Library.Load<SoundClip>("munch-guide-munch")), "the request again");
            Assert.That(play._HintManager!._AnimObject!.Active, "the hand");
            game.Run(4);
        }
        Assert.That(play.FindMove(true), Is.Not.Null);
    }

    [Test]
    public void AHandOnTheScreenLeavesTheWayAlone([Values] bool rests)
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play.mCharacterPath.pIsInputEnabled, "the word");
        var way = play.GetPathToCorrectAnswer();
        var hand = Finger.Place(
            play.m_BoardManager.pBoard.pTiles.Cast<Tile>().First(tile => !way.Contains(tile)).pSceneObject
        );
        if (rests)
            Finger.Press(hand, 1);
        Finger.Press(Finger.Place(way[0].pSceneObject));
        foreach (var tile in way[1..])
        {
            Finger.Move(Finger.Place(tile.pSceneObject), 4);
            if (!rests)
                Finger.Press(hand, 1);
            Finger.Move(hand + new Vector2(3), 1, 1);
            if (!rests)
                Finger.Lift(1);
        }
        Assert.That(play.mCharacterPath.pPathWayPoints, Is.EqualTo(way));
        Finger.Lift();
        game.RunUntil(() => play.mCharacterController._CurrentPosition == way[^1].pIndex, "the letter");
    }

    /// <summary>It always trembles a little.</summary>
    [Test]
    public void AFingerFromTheLastBoardSendsTheHopperNowhereOnTheNext()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null && play.mCharacterPath.pIsInputEnabled, "the word");
        var corner = Finger.Place(play.m_BoardManager.pBoard.GetTile(new TileIndex(0, 0))!.pSceneObject);
        Finger.Press(corner);
        play.OnQuestionLoaded(play.pQuestion);
        game.Run(1);
        var start = play.mCharacterController._CurrentPosition;
        Finger.Move(corner + new Vector2(4, 0));
        Finger.Lift();
        game.Run(1);
        Assert.That(play.mCharacterController._CurrentPosition, Is.EqualTo(start));
    }

    /// <summary>Whoever has learned to spell has to choose the letters, too: "boat" or "bowt"?</summary>
    [TestCase(DEZidaz.Grade.Kindergarten, 0)]
    [TestCase(DEZidaz.Grade.First, 2)]
    public void TheBoardHasWrongLettersFromFirstGradeOn(DEZidaz.Grade grade, int expected)
    {
        using var game = HeadlessGame.Start("Spell", grade: grade);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null, "the word");
        var letters = play
            .m_BoardManager.pBoard.pTiles.Cast<Tile>()
            .Select(tile => tile.pObjectOnTile.OrNull()?.Get<TileContent>()?.pAnswer)
            .OfType<DEZidaz.Content.Answer>()
            .ToLookup(answer => answer.IsCorrectAnswer, answer => answer.Description!);
        Assert.That(letters[true], Is.EquivalentTo(play.pQuestion!.Name!.Select(letter => $"{letter}")));
        Assert.That(letters[false].Except(letters[true]).Count(), Is.EqualTo(expected));
    }

    [Test]
    public void LettersAreMunchedInTheirOrder()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        var hopper = Stage.FindFirst<Character>()!;
        game.RunUntil(() => play.pQuestion != null, "the word");
        game.RunUntil(() => Munch(game, true), "the first letter");
        game.RunUntil(() => play._TutorialManager == null && play.mCharacterPath.pIsInputEnabled, "the child's turn");
        Assert.That((Munch(game, false), hopper._NumLives), Is.EqualTo((true, 5)));
        game.RunUntil(() => Munch(game, true), "the second letter");
        Assert.That((hopper._NumLives, play.pNumOfAnswerAttempts), Is.EqualTo((5, 3)));
    }

    [Test]
    public void ACompletedWordIsSoundedOut()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => play.pQuestion != null, "the word");
        var word = play.pQuestion!;
        foreach (var _ in word.Name!)
            game.RunUntil(() => Munch(game, true), "a letter");
        foreach (var line in word.SoundOut().Append(word.GetVOs()[0]))
            game.RunUntil(() => DEZidaz.Speech.IsSaying(line), line!.Name);
    }

    [Test]
    public void WhoSteersByKeysSeesTheWayLightUp()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        var play = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => Munch(game, true), "the first letter");
        game.RunUntil(() => play._TutorialManager == null && play.mCharacterPath.pIsInputEnabled, "the child's turn");
        play.OnPathDirectionInput(new TileIndex(play.mCharacterController._CurrentPosition._Row == 0 ? 1 : -1, 0));
        game.RunUntil(() => play.mCharacterController.pIsIdle && play.GetPathToCorrectAnswer().Length > 0, "the way");
        var tile = play.GetPathToCorrectAnswer()[^1].pSceneObject.Get<SpriteRenderer>()!;
        play.PlayHint();
        Assert.That(tile.Color, Is.EqualTo(play.m_FlashHintTileColor));
        game.Run(play.m_FlashHintDuration + .1f);
        Assert.That(tile.Color, Is.EqualTo(Color.White));

        Tile wrong = null!;
        bool IsPale() => wrong.pSceneObject.Get<SpriteRenderer>()!.Color.A < 1;
        game.RunUntil(
            () =>
            {
                if (Munch(game, false))
                    wrong = play.m_BoardManager.pBoard.GetTile(play.mCharacterController._CurrentPosition)!;
                return wrong != null && IsPale();
            },
            "a wrong letter that fades after some mistakes"
        );
        play.PlayFlashHint([wrong], 1, play.m_FlashHintDuration);
        game.Run(play.m_FlashHintDuration + .1f);
        Assert.That(IsPale(), Is.Not.EqualTo(play.IsNext(wrong)), "also after the way has led across it");
    }

    [TestCase("2 3; 2 4; 2 5; 2 4", "2 3, 2 4")]
    [TestCase("2 3; 2 4; 2 3", "2 3")]
    [TestCase("2 3; 3 4; 2 4; 3 4; 3 3; 2 3; 2 2", "2 3, 2 4, 3 4, 3 3")]
    public void AWayGrowsFromTileToTile(string touched, string expected)
    {
        Stage.Reset();
        var grid = new Grid { m_Info = { m_MaxRow = 5, m_MaxCol = 7 } };
        grid.Create(null);
        var path = new SceneObject("Way").Add<CharacterTilePath>();
        foreach (var name in touched.Split("; "))
            path.ProcessNode(grid.GetTile(grid.NameToIndex(name))!, true, true, false);
        Assert.That(string.Join(", ", path.pPathWayPoints!.Select(tile => tile.pIndex)), Is.EqualTo(expected));
    }

    [TestCase("2 3", "0 0", "", "2 3, 1 3, 0 3, 0 2, 0 1, 0 0")]
    [TestCase("0 0", "0 0", "", "0 0")]
    [TestCase("0 0", "0 2", "0 1", "0 0, 1 0, 1 1, 1 2, 0 2")]
    public void TheShortestWayIsFound(string from, string to, string wall, string expected)
    {
        Stage.Reset();
        var grid = new Grid { m_Info = { m_MaxRow = 5, m_MaxCol = 7 } };
        grid.Create(null);
        if (grid.GetTile(grid.NameToIndex(wall)) is { } blocked)
            blocked.pIsWalkable = false;
        var path = new PathFinder().FindShortestPath(
            grid,
            grid.GetTile(grid.NameToIndex(from))!,
            grid.GetTile(grid.NameToIndex(to))!,
            PathFinder.PathFindingAlgorithmType.AStar
        )!;
        Assert.That(string.Join(", ", path.Select(tile => tile.pIndex)), Is.EqualTo(expected));
    }

    [TestCase(2, 0, 4, 1, 0)]
    [TestCase(0, 0, 4, 0, 0)]
    [TestCase(2, 3, 9, 2, 0)]
    [TestCase(2, 1, 3, 2, 3)]
    [TestCase(7, 0, 0, 2, 0)]
    public void ManyLostLivesMakeItEasier(int level, int boards, int lives, int newLevel, int livesLeft)
    {
        var levels = Enumerable
            .Range(0, 3)
            .Select(_ => new LevelData { _NoOfBoardsToClear = 3, _NoLostLives = 3 })
            .ToArray();
        var progression = new CharacterLevelProgression();
        progression.Initialize(level, levels, boards, lives);
        Assert.That((progression.GetUpdatedPlayerLevel(), progression.pLivesLost), Is.EqualTo((newLevel, livesLeft)));
    }
}
