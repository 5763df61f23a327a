/*
 * Plays the jigsaw without a window, either to its end through GamePlayer or step by step after
 * Open. The stepwise tests look up the live objects through Stage and steer them with one
 * simulated Finger, whose press lasts until it is lifted. Open returns once pieces exist, and its
 * caller disposes of the game.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Puzzle;
using ZVQMiniGames.Puzzle.Jigsaw;

public class JigsawTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Jigsaw");

    [Test]
    public void SixPiecesAlsoEnd() => GamePlayer.Play(Play.Right, "Jigsaw", Grade.First);

    [Test]
    public void NoPieceIsLost()
    {
        using var game = Open();
        var pieces = Stage.FindAll<PuzzlePiece>();
        var piece = pieces[0];
        var home = pieces[0].pPosition;
        Take(piece);
        Finger.Move(new Vector2(900, -400));
        Finger.Lift();
        AssertIsHome("let go outside of the window");

        Take(piece);
        // The finger stays down until after the check, so the loss of focus alone must send the
        // piece home.
        Stage.NotifyFocus(false);
        Stage.NotifyFocus(true);
        AssertIsHome("let go while the window was away");
        Finger.Lift();

        Take(piece);
        // Carry places another piece while the first is still held, and that must send the held
        // one home.
        Stage.FindFirst<UIWidgetDragDropController>()!.Carry(pieces[1], pieces[1].pPlace!);
        AssertIsHome("the game has placed another one meanwhile");
        Assert.That(pieces[1].pIsPlaced);
        Finger.Lift();

        game.Drag(Finger.Place(piece.Owner), Finger.Place(piece.pPlace!));
        Assert.That(piece.pIsPlaced, "and it can still be used");

        // Runs the game on before measuring, so that the piece has time to get back.
        void AssertIsHome(string why)
        {
            game.Run(1);
            Assert.That(Vector3.Distance(piece.pPosition, home), Is.LessThan(1), why);
        }
    }

    [Test]
    public void TheHandShowsWhereThePickedPieceBelongs([Values] bool isAsked)
    {
        using var game = Open();
        var hints = Stage.FindFirst<ZVQMiniGames.Puzzle.Jigsaw.GameManager>()!._HintManager!;
        var piece = Stage.FindAll<PuzzlePiece>()[2];
        game.Tap(Finger.Place(piece.Owner));
        // Without this tap, the hand has to appear by itself.
        if (isAsked)
            game.Tap("BtnHelp");
        game.RunUntil(() => hints.pCurrentStep != null, "the hand");
        var goal = hints.pCurrentStep!._HintSubSteps[0]._EndValue;
        Assert.That(Vector3.Distance(goal, piece.pPlace!.Transform.Position), Is.LessThan(1));
    }

    [TestCase(680, 510)]
    [TestCase(340, 255)]
    public void APatternFitsPicturesOfAllSizes(float width, float height)
    {
        using var game = Open();
        var manager = Stage.FindFirst<ZVQMiniGames.Puzzle.Jigsaw.GameManager>()!;
        var table = Stage.FindFirst<UIMain>()!;
        table._ImageSize = new Vector2(width, height);
        // Using a pattern must not change it.
        foreach (var _ in new[] { 1, 2 })
        {
            // If the pattern were scaled in place, the second round would show it: 525 wide
            // becomes 680, then about 880.
            var pieces = table.SetQuestion(manager.pQuestion!, manager.GetPuzzleData(6));
            var low = pieces
                .Select(piece => piece._TargetContainerPosition - piece._DraggableItemScale / 2)
                .Aggregate(Vector2.Min);
            var high = pieces
                .Select(piece => piece._TargetContainerPosition + piece._DraggableItemScale / 2)
                .Aggregate(Vector2.Max);
            // Scaled masks are cut to whole pixels, which can cost just under 1 each way, or about
            // 1.4 diagonally.
            Assert.That(Vector2.Distance(high - low, table._ImageSize), Is.LessThan(2));
        }
    }

    private static HeadlessGame Open()
    {
        var game = HeadlessGame.Start("Jigsaw");
        game.RunUntil(() => Stage.FindAll<PuzzlePiece>().Count > 0, "the pieces");
        game.Run(1);
        return game;
    }

    /// <summary>
    /// Leaves the finger down, so the caller has to lift it.
    /// </summary>
    private static void Take(PuzzlePiece piece)
    {
        Finger.Press(Finger.Place(piece.Owner));
        Finger.Move(new Vector2(860, 300));
    }
}
