/*
 * Plays the two hatching puzzles in a headless game and checks which states they report. SetUp
 * starts a new game for each test, and the game has to run between touches so that animations and
 * routines can advance. Tests that play on a tangram board go through AwaitTurn first, because its
 * pieces stay locked until the introduction ends. The last test needs no board and checks the
 * overlap geometry directly.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Puzzle;
using ZVQMiniGames.Puzzle.TangramGame;
using Board = ZVQMiniGames.Puzzle.TangramGame.GameManager;

public class HatchingTests
{
    private HeadlessGame mGame = null!;

    [SetUp]
    public void Open() => mGame = HeadlessGame.Start("Gallery");

    [TearDown]
    public void Close() => mGame.Dispose();

    [TestCase(1)]
    [TestCase(4)]
    [TestCase(7)]
    public void TheShapePuzzleEndsForWhoDragsWrongAndForWhoDragsRight(int kind)
    {
        var states = new List<GameState>();
        var puzzle = Library.Load<Template>("PfHatchPuzzle")!.Copy().Get<UIHatchPuzzleGame>()!;
        puzzle._OnGameStateChanged += states.Add;
        foreach (var isRight in new[] { true, false })
        {
            puzzle.SetUpPuzzle(kind);
            mGame.Run(1);
            Shots.Save($"hatch-shapes-{kind}");
            for (var tries = 0; tries < 60 && !puzzle.pIsComplete; tries++)
            {
                mGame.Run(1.2f);
                if (puzzle.FindNext() is not { } piece)
                    continue;
                // A target at x 700 gives 400 and one at 640 gives 880, so a wrong drop is at
                // least 240 off to the side.
                var away = piece.pPlace!.Transform.Position.X > 640 ? new Vector2(400, 200) : new Vector2(880, 200);
                mGame.Drag(Finger.Place(piece.Owner), isRight ? Finger.Place(piece.pPlace!) : away);
            }
            mGame.Run(8);
            Assert.That(states, Is.EqualTo(new[] { GameState.GAME_COMPLETE }));
            states.Clear();
        }
        puzzle.SetUpPuzzle(kind);
        mGame.Tap("BtnBack");
        Assert.That(states, Is.EqualTo(new[] { GameState.EXIT }));
    }

    [Test]
    public void TheTangramIsSolvedByTurningAndDragging([Values(1, 2, 3, 4)] int kind)
    {
        var states = new List<GameState>();
        var board = Library.Load<Template>("PfTangram")!.Copy().GetBelow<Board>(true)!;
        board._OnGameStateChanged += states.Add;
        board.SetVisibility(true);
        // Must precede the first run: once Start has been called, another kind goes straight to
        // ActivatePuzzle, which hides the introduction that AwaitTurn expects.
        board.SetPuzzleTypeID(kind);
        AwaitTurn(board);
        Shots.Save($"hatch-tangram-{kind}");
        while (board.FindMove() is { } move && states.Count == 0)
        {
            // A tap adds 315 degrees modulo 360, so from 0 a place at 90 takes six taps, and eight
            // come full circle.
            for (var turns = 0; turns < 8 && MathF.Abs(move.Piece.pAngle - move.Place.pAngle) > 1; turns++)
            {
                mGame.Tap(Finger.Place(move.Piece.Owner));
                mGame.Run(.4f);
            }
            // On an unscaled canvas the offset is about 11.4 long: more than the 6 that Covers
            // tolerates, less than the default snap distance of 34. Only a snap can satisfy the
            // check below.
            mGame.Drag(Finger.Place(move.Piece.Owner), Finger.Place(move.Place.Owner) + new Vector2(9, -7));
            mGame.Run(.4f);
            Assert.That(move.Place.IsCovered(board.pItems), $"{move.Piece.Name} snaps in");
        }
        Shots.Save($"hatch-tangram-{kind}-done");
        mGame.Run(8);
        Assert.That(states, Is.EqualTo(new[] { GameState.GAME_COMPLETE }));
    }

    [Test]
    public void WhoAsksForHintsAgainAndAgainGetsTheTangramDone()
    {
        var states = new List<GameState>();
        var board = Library.Load<Template>("PfTangram")!.Copy().GetBelow<Board>(true)!;
        board._OnGameStateChanged += states.Add;
        board.SetVisibility(true);
        AwaitTurn(board);
        // With seven pieces, the first seven requests light one place each and the next seven lay
        // one piece each.
        for (var asked = 0; asked < 14; asked++)
        {
            mGame.Tap("Buttons/BtnHint");
            mGame.Run(.5f);
            if (asked == 3)
                Shots.Save("hatch-tangram-hint");
        }
        mGame.Run(8);
        Assert.That(states, Is.EqualTo(new[] { GameState.GAME_COMPLETE }));
    }

    [Test]
    public void AHandTurnsThePieceBeforeItDragsIt()
    {
        var board = Library.Load<Template>("PfTangram")!.Copy().GetBelow<Board>(true)!;
        board.SetVisibility(true);
        AwaitTurn(board);
        var hints = board.m_HintManager!;
        var piece = board.FindMove()!.Value.Piece;
        // Cover it with another piece.
        mGame.Drag(Finger.Place(board.pItems.First(other => other != piece).Owner), Finger.Place(piece.Owner));
        // The first piece is a square that stands on its corner.
        foreach (var step in new[] { "Tap", "Drag" })
        {
            mGame.RunUntil(() => hints._CursorObject!.Active || hints._AnimObject!.Active, "the hand");
            Assert.That(hints.pCurrentStep!._Name, Is.EqualTo(step));
            // Reaches the piece only because PlayHint moved it above the one that covers it. The
            // first tap turns it from 0 to 315, where its corners fit the place, so the next hint
            // is a drag.
            mGame.Tap(Finger.Place(piece.Owner));
        }
    }

    [Test]
    public void APieceIsTakenWhereItIsSeen()
    {
        var board = Library.Load<Template>("PfTangram")!.Copy().GetBelow<Board>(true)!;
        board.SetVisibility(true);
        AwaitTurn(board);
        var triangles = board.pItems.Where(piece => piece._ShapeType == ShapeType.TriangleLarge).ToArray();
        // Side by side, so that they make a square.
        triangles[0].Lay(Vector2.Zero, 0, 0);
        triangles[1].Lay(Vector2.Zero, 180, 0);
        // The upper triangle's square hit area now spans both pieces, but PieceArea refuses points
        // on another piece's wood, so the tap must turn the lower one from 0 to 315.
        triangles[1].Owner.MoveToFront();
        mGame.Tap(Finger.Place(triangles[0].Owner) - new Vector2(30, 30));
        Assert.That((triangles[0].pAngle, triangles[1].pAngle), Is.EqualTo((315f, 180f)));
    }

    /// <summary>
    /// A large triangle is 168 wide: the first pair shares a corner, the second overlaps deeply,
    /// and the third shares its long side.
    /// </summary>
    [TestCase(0, 0, 168, 0, true)]
    [TestCase(40, 0, 0, 0, false)]
    [TestCase(0, 0, 0, 180, true)]
    public void PiecesMayTouchButNotLieOnEachOther(float x, float y, float otherX, float turn, bool mayLie)
    {
        var a = TangramShape.Lay(ShapeType.TriangleLarge, new Vector2(x, y), 0);
        var b = TangramShape.Lay(ShapeType.TriangleLarge, new Vector2(otherX, 0), turn);
        Assert.That(TangramShape.Overlap(a, b), Is.EqualTo(!mayLie));
    }

    /// <summary>Waits for the end of the introduction, which a child gets before its first tangram.</summary>
    private void AwaitTurn(Board board)
    {
        mGame.Run(1);
        Assert.That(board._TutorialSprite!.IsActive, "the picture of how to do it");
        // ActivatePuzzle unlocks all pieces and then hides the picture in the same call, so
        // checking one piece is enough.
        mGame.RunUntil(() => board.pItems[0].pState == WidgetState.INTERACTIVE, "the child's turn");
        Assert.That(board._TutorialSprite.IsActive, Is.False);
    }
}
