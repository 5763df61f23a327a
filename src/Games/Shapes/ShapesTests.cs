namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.Puzzle;
using ZVQMiniGames.Puzzle.Hatch;

public class ShapesTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Shapes");

    /// <summary>The body of an owl, for example, would cover the places of its eyes.</summary>
    [Test]
    public void AHoleCanBeSeenOnThePieceThatLiesOverIt()
    {
        using var game = Open();
        var pieces = Stage.FindAll<PuzzlePiece>();
        pieces[1].pPlace!.Transform.Position = pieces[0].pPlace!.Transform.Position;
        game.Drag(Finger.Place(pieces[0].Owner), Finger.Place(pieces[0].pPlace!));
        Assert.That(pieces.Take(3).Select(piece => piece.pPlace!.Children.Count), Is.EqualTo([1, 1, 0]));
    }

    /// <summary>Either eye of the owl may go to the left or to the right.</summary>
    [Test]
    public void AHoleStaysUntilItIsFilledThoughTwoPiecesLookTheSame()
    {
        using var game = Open(Grade.Second);
        var play = Stage.FindFirst<ShapePuzzleGameManger>()!;
        var questions = play._ContentManager.pQuestionResponse!.Rounds!.SelectMany(round => round.Questions!);
        play.OnQuestionLoaded(questions.First(question => question.Name!.Contains("owl")));
        game.Run(1);
        var pieces = Stage.FindAll<PuzzlePiece>();
        var body = pieces.Find(piece => pieces.Count(piece.Hides) > 2)!;
        game.Drag(Finger.Place(body.Owner), Finger.Place(body.pPlace!));
        var eyes = pieces.FindAll(piece => piece != body && body.Hides(piece)).Take(2).ToArray();
        var (left, right) = (eyes[0].pPlace!, eyes[1].pPlace!);
        game.Drag(Finger.Place(eyes[0].Owner), Finger.Place(right));
        Assert.That((eyes[0].Owner.Parent, left.Children.Count), Is.EqualTo((right, 1)));
    }

    /// <summary>Small children often let go a little off the mark.</summary>
    [Test]
    public void APieceBelongsWhereItCoversMostOfItsPlace()
    {
        using var game = Open();
        foreach (var piece in Stage.FindAll<PuzzlePiece>())
        {
            var beside = new Vector3(piece.pItem._DraggableItemScale / 4, 0);
            Assert.That(piece.Fits(piece.pPlace!, piece.pPlace!.Transform.Position + beside), piece.Name);
        }
    }

    [Test]
    public void APieceThatIsLetGoBetweenThePlacesIsNoMistake()
    {
        using var game = Open();
        var play = Stage.FindFirst<ShapePuzzleGameManger>()!;
        var page = play._UIPuzzle._ContainerBkg;
        var piece = play.FindMove(true)!.Value.What;
        game.Drag(Finger.Place(piece), Finger.Place(page.Owner) + page.pRectTransform!.Size * .45f);
        Assert.That(play.mMistakes.pTotal, Is.Zero);
    }

    [Test]
    public void AnAnswerWithoutAPictureDoesNotConfuseTheOthers()
    {
        using var game = Open();
        var play = Stage.FindFirst<ShapePuzzleGameManger>()!;
        var question = play.pQuestion!;
        question.Answers!.Insert(0, new DEZidaz.Content.Answer());
        play.OnQuestionLoaded(question);
        game.Run(1);
        Assert.That(
            Stage.FindAll<PuzzlePiece>().Select(piece => piece.pItem._Answer),
            Is.EquivalentTo(question.Answers.Skip(1))
        );
    }

    [Test]
    public void TheHandBeginsWhereThePieceWaits()
    {
        using var game = Open();
        var piece = Stage.FindAll<PuzzlePiece>()[0];
        var hints = Stage.FindFirst<HintManager>()!;
        var home = piece.pPosition;
        var wrong = Stage.FindAll<PuzzlePiece>()[1].pPlace!;
        for (var miss = 0; miss < 2; miss++)
        {
            game.Run(3);
            game.Drag(Finger.Place(piece.Owner), Finger.Place(wrong));
        }
        game.RunUntil(() => hints._CursorObject!.Active, "the hand");
        Assert.That(Vector3.Distance(hints._CursorObject!.Transform.Position, home), Is.LessThan(90));
    }

    private static HeadlessGame Open(Grade grade = Grade.Preschool)
    {
        var game = HeadlessGame.Start("Shapes", grade: grade);
        game.RunUntil(() => Stage.FindAll<PuzzlePiece>().Count > 0, "the pieces");
        game.Run(5);
        return game;
    }
}
