/*
 * Tests the bridge game, from the solver for pencil lengths to hints, dragging, the ruler and
 * failed attempts. The tests that start a HeadlessGame first wait for a known state, such as a
 * question or a possible move, then act with a simulated finger or on the components themselves.
 * Many take their targets from FindMove, so they don't depend on which lengths a round contains.
 * PencilsMakeEachPart needs no scene.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Measurement.BridgeBuilder;

public class BridgeTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Bridge", Grade.First);

    /// <summary>Seven inches are missing, and there are pencils of four, three and five.</summary>
    [TestCase(3, true)]
    [TestCase(5, false)]
    public void WhoHoldsAPencilIsLedToTheGapOrToTheRightPencil(int length, bool isNeeded)
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.Second);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the child's turn");
        var (right, gap) = manager.FindMove(true)!.Value;
        game.Tap(Finger.Place(manager.m_PencilManager.pPencils.Find(pencil => pencil.pLength == length)!.Owner));
        // The solution is four and three. With three in the hand, the hint is the gap; five isn't
        // part of it, so the hint is the free pencil that was proposed at first. Where is null in
        // both cases, because a tap is enough once a pencil is held.
        Assert.That(manager.FindMove(true), Is.EqualTo((isNeeded ? gap : right, (SceneObject?)null)));
        if (isNeeded)
            return;
        // The five is still in the hand here, so this one tap has to exchange the pencils.
        game.Tap(Finger.Place(right));
        Assert.That(manager.m_PencilManager.m_DragDropController.pSelectedObject, Is.EqualTo(right));
    }

    [Test]
    public void TheSignAndTheRulerCanBeReadDuringTheWelcome()
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        game.RunUntil(() => Speech.IsSaying(Library.Load<SoundClip>("bridge-hello")), "the welcome");
        // Shows that the sign is checked before the first question, not after a round has already
        // set it.
        Assert.That(Stage.FindFirst<GameManager>()!.pQuestion, Is.Null, "no question yet");
        Assert.That(
            Stage.FindFirst<Bridge>()!.m_TextMesh.Content,
            Is.EqualTo($"{Stage.FindAll<Marker>().Count() + 1} in")
        );
    }

    /// <summary>
    /// Vertical bars separate the sections, in the order given. In the first case 2 2 and 3 2 would
    /// also fit, but the single pencils 4 and 5 are expected. In the last, 4 4 2 can add up to 2,
    /// 4, 6, 8 or 10, never 7, so the result is null.
    /// </summary>
    [TestCase("4 5", "2 4 3 2 5", "4 | 5")]
    [TestCase("6 5", "4 2 3 2 5", "4 2 | 5")]
    [TestCase("7", "4 4 2", null)]
    public void PencilsMakeEachPart(string parts, string pencils, string? expected)
    {
        var solution = RoundInfo.Solve(Numbers(parts), Numbers(pencils));
        Assert.That(
            solution == null ? null : string.Join(" | ", solution.Select(part => string.Join(' ', part))),
            Is.EqualTo(expected)
        );
    }

    [TestCase(Grade.First)]
    [TestCase(Grade.Second)]
    public void EveryBridgeCanBeBuilt(Grade grade)
    {
        using var game = HeadlessGame.Start("Bridge", grade: grade);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.pQuestion != null, "the first bridge");
        // Sections that are already built need no pencils, so only the lengths of the open ones go
        // to the solver. If it finds nothing, the failure message lists the pencils of that round.
        foreach (var round in Stage.FindFirst<GameManager>()!._RoundInfo)
            Assert.That(
                RoundInfo.Solve(
                    [.. round._BlockInfo.Where(part => !part._PreConstructed).Select(part => part._BlockLength)],
                    round._PencilMeasures
                ),
                Is.Not.Null,
                string.Join(' ', round._PencilMeasures)
            );
    }

    /// <summary>The first inches of a long section are nearer to the middle of its short neighbor than to its own.</summary>
    /// <param name="inch">Where the pencil begins.</param>
    /// <param name="held">Inches from there to the finger.</param>
    [TestCase(2.5f, 0, 1)]
    [TestCase(6, 0, 2)]
    [TestCase(11, 0, 2)]
    [TestCase(5.5f, 2, 2)]
    [TestCase(2.1f, 3.8f, 1)]
    public void APencilLiesOnThePartWhereItIsPut(float inch, float held, int part)
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<GameManager>() is { pQuestion: not null }, "the first bridge");
        var bridge = Stage.FindFirst<Bridge>()!;
        // Must be set before the bridge is constructed, because the plank width is derived from
        // it. Twelve is the sum of the sections 2, 4 and 6.
        bridge.pBridgeMeasure = 12;
        bridge.ConstructBridge([new BridgeBlock(2, true), new BridgeBlock(4, false), new BridgeBlock(6, false)]);
        var pencil = new SceneObject("Pencil");
        pencil.Add<Measurable>().pLength = 4;
        // The bridge extends toward smaller x, so inches from its start are subtracted.
        pencil.Transform.Position =
            bridge.m_BridgeStartMarker.Transform.Position - new Vector3(inch * bridge.pPlankWidth, 0, 0);
        // The point compared is inch + held + .25, with held limited to 2, half the pencil. At 6
        // that gives 6.25, nearer to the plank at 6.5 than to the one at 5.5; without the .25 both
        // would be equally near and the earlier section would win. At 2.1 with 3.8 held it gives
        // 4.35, in section 1; without the limit it would be 6.15, in section 2.
        Assert.That(bridge.GetNearestEmptyBlock(pencil, held * bridge.pPlankWidth), Is.EqualTo(bridge.pBlocks[part]));
    }

    [Test]
    public void APencilDoesntSlipUnderTheFinger()
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the pencils");
        var pencil = Stage.FindFirst<Pencil>()!.Owner;
        var middle = Finger.Place(pencil);
        var way = new Vector2(200, 100);
        // Grabs the pencil 50 beside its middle, so that a pencil that jumps to center itself
        // under the finger would miss the expected place by that much.
        Finger.Press(middle + new Vector2(50, 0));
        Finger.Move(middle + new Vector2(50, 0) + way);
        game.Run(.3f);
        Assert.That(Vector2.Distance(Finger.Place(pencil), middle + way), Is.LessThan(5));
    }

    [Test]
    public void APencilOnTheRulerSaysItsLength()
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the pencils");
        var inch = Stage.FindFirst<Bridge>()!.pPlankWidth;
        var marks = Stage.FindAll<Marker>();
        // The first mark must read 1, and the others 1 plus their distance from it in inches of
        // this bridge.
        Assert.That(
            marks.Select(mark => mark.pText),
            Is.EqualTo(
                marks.Select(mark =>
                    $"{1 + Vector3.Distance(mark.Transform.Position, marks[0].Transform.Position) / inch:0}"
                )
            )
        );
        foreach (var pencil in Stage.FindAll<Pencil>())
        {
            // Takes the length from the collider rather than from pLength, so that the spoken and
            // written numbers are compared with the size the pencil has in the scene.
            var inches = pencil.Get<BoxCollider>()!.Size.X / inch;
            game.Drag(Finger.Place(pencil.Owner), Finger.Place(Stage.FindFirst<Ruler>()!.Owner));
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>($"number-{inches:0}")));
            Assert.That(pencil.m_Text.Content, Is.EqualTo($"{inches:0} in"));
        }
    }

    /// <summary>The pencil lies above the ruler, with its blunt end at the end of the ruler. A careful child puts it right there.</summary>
    [TestCase(0)]
    [TestCase(-30)]
    public void APencilCanBePutWhereTheRulerMeasuresIt(int besides)
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        game.RunUntil(() => Stage.FindFirst<GameManager>()!.FindMove(true) != null, "the pencils");
        var ruler = Stage.FindFirst<Ruler>()!;
        var pencil = Stage.FindFirst<Pencil>()!.Owner;
        game.Drag(Finger.Place(pencil), Finger.Place(ruler.m_ObjHolder) + new Vector2(besides, 0));
        Assert.That(ruler.pSnapedObj, Is.EqualTo(pencil));
    }

    [Test]
    public void APencilThatIsTappedAgainStaysOnTheBridge()
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the pencils");
        var (pencil, place) = manager.FindMove(true)!.Value;
        // This single pencil has to complete the bridge, or the hint at the end would be another
        // pencil instead of the button.
        game.Drag(Finger.Place(pencil), Finger.Place(place!));
        game.Run(1);
        // The tap takes the pencil off its section. It only returns because the bridge was right
        // at that moment, which makes pOwnPlace its plank.
        game.Tap(Finger.Place(pencil));
        game.Run(1);
        Assert.That(manager.FindMove(true)?.What, Is.EqualTo(manager.m_UIMain._BtnBuild.Owner));
    }

    [Test]
    public void AfterTheLastFallNoPetIsSeenTwice()
    {
        using var game = HeadlessGame.Start("Bridge", grade: Grade.First);
        var manager = Stage.FindFirst<GameManager>()!;
        for (var fall = 0; fall < manager.m_TotalLives; fall++)
        {
            game.RunUntil(() => manager.m_UIMain._BtnBuild.pInteractableInHierarchy, "another try");
            // No pencil has been placed, so the open sections can't be built and each tap costs a
            // try.
            game.Tap(Finger.Place(manager.m_UIMain._BtnBuild.Owner));
        }
        game.RunUntil(() => manager.m_PetManager.pCount == manager.m_TotalLives, "new pets");
        // Several animators can belong to one figure, so they are reduced to their distinct roots.
        // Roots shrunk to almost nothing are left out below, as they can't be seen.
        var seen = Stage.FindAll<ZVAnimator>().Select(one => one.Owner.Root).Distinct();
        Assert.That(seen.Where(one => one.Transform.LocalScale.X > .01f).Select(one => one.Name), Is.Unique);
    }

    /// <summary>
    /// Expects single spaces: "4 2" gives 4 and 2, but a double space would leave an empty piece,
    /// on which int.Parse throws.
    /// </summary>
    private static List<int> Numbers(string text) => [.. text.Split(' ').Select(int.Parse)];
}
