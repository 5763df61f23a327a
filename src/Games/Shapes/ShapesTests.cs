namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.Puzzle;

public class ShapesTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Shapes");

    [Test]
    public void TheHandBeginsWhereThePieceWaits()
    {
        using var game = HeadlessGame.Start("Shapes");
        game.RunUntil(() => Stage.FindAll<PuzzlePiece>().Count > 0, "the pieces");
        game.Run(5);
        var (piece, hints) = (Stage.FindAll<PuzzlePiece>()[0], Stage.FindFirst<HintManager>()!);
        var (home, wrong) = (piece.pPosition, Stage.FindAll<PuzzlePiece>()[1].pPlace!);
        for (var miss = 0; miss < 2; miss++)
        {
            game.Run(3);
            game.Drag(Finger.Place(piece.Owner), Finger.Place(wrong));
        }
        game.RunUntil(() => hints._CursorObject!.Active, "the hand");
        Assert.That(Vector3.Distance(hints._CursorObject!.Transform.Position, home), Is.LessThan(90));
    }
}
