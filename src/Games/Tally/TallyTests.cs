/*
 * Plays whole games without a screen and checks what the child would see and hear. The tests ask
 * FindMove for the widget that is right or wrong at the moment, tap it, let game time pass and
 * then look at the scene or at the speech. Several of them run on other games too, as these share
 * the same manager.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames;
using ZVQMiniGames.TallyChart;

public class TallyTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Tally", Grade.Second);

    [Test]
    public void AWrongRowShakesAndIsntChosenAnyMore()
    {
        using var game = HeadlessGame.Start("Tally", grade: Grade.Second);
        var tally = Stage.FindFirst<ZVQMiniGames.TallyChart.GameManager>()!;
        // The mode is still ONE just after the last row is confirmed, so the loop can go on to
        // answer the first question about the chart before it ends. The wrong choice below then
        // waits for the next question.
        do Choose(true);
        while (tally.m_TallyChartGame.pCurrentMode == ZVQMiniGames.TallyChart.TallyChartGame.GameModes.ONE);
        var thing = Choose(false).GetBelow<RawImage>()!.Transform;
        var place = thing.LocalPosition;
        // The shake lasts half a second: after a tenth the icon must be out of place, and a second
        // later the end of the shake must have cleared the selection.
        game.Run(.1f);
        Assert.That(thing.LocalPosition, Is.Not.EqualTo(place));
        game.Run(1);
        Assert.That(tally.m_UITallyChart.m_Menu.pSelectedWidget, Is.Null);

        // Waits for a possible move first, because FindMove returns null while praise or a new
        // question keeps the controls locked.
        SceneObject Choose(bool isRight)
        {
            game.RunUntil(() => tally.FindMove(isRight) != null, "something to tap");
            var what = tally.FindMove(isRight)!.Value.What;
            game.Tap(Finger.Place(what));
            return what;
        }
    }

    [Test]
    public void AWrongNumberShakesItsRow()
    {
        using var game = HeadlessGame.Start("Tally", grade: Grade.Second);
        var chart = Stage.FindFirst<UITallyChart>()!;
        // Confirm is the wrong move just when the number of marks differs from the answer, so this
        // also waits for a row that begins with a wrong number.
        game.RunUntil(() => chart.FindMove(false) == chart.m_BtnConfirm, "the things");
        var row = chart.m_Menu.pSelectedWidget!;
        var thing = row.Owner.GetBelow<RawImage>()!.Transform;
        var place = thing.LocalPosition;
        game.Tap(Finger.Place(chart.m_BtnConfirm.Owner));
        game.Run(.1f);
        Assert.That(thing.LocalPosition, Is.Not.EqualTo(place));
        game.Run(1);
        // Unlike a wrong answer in mode two, a miscounted row stays selected, so that the child
        // can correct it.
        Assert.That(chart.m_Menu.pSelectedWidget, Is.EqualTo(row));
    }

    [TestCase("Graph", "graph-help")]
    [TestCase("Calendar", "calendar-mend")]
    [TestCase("Bridge", "bridge-help")]
    [TestCase("Bugs", "bugs-help")]
    [TestCase("Critters", "critters-help")]
    public void TheLampTellsWhatToDo(string scene, string line)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Second);
        game.RunUntil(() => Stage.FindFirst<MiniGameManager>()!.FindMove(true) != null, "the child's turn");
        game.Tap("BtnHelp");
        Assert.That(Speech.IsSaying(Library.Load<SoundClip>(line)));
    }

    /// <summary>A row can begin with too many marks.</summary>
    [Test]
    public void TheLampAsksForWhatItsHandShows()
    {
        using var game = HeadlessGame.Start("Tally", grade: Grade.Second);
        var chart = Stage.FindFirst<UITallyChart>()!;
        game.RunUntil(() => chart.FindMove(true) != null, "the things");
        for (var help = 0; help < 3; help++)
        {
            var button = chart.FindMove(true)!;
            game.Tap("BtnHelp");
            // The move is read before the lamp is tapped, and the expected line follows from it:
            // check a finished row, add marks, or take some away.
            var line =
                button == chart.m_BtnConfirm ? "row-check"
                : button == chart.m_BtnAdd ? "tally-help"
                : "tally-fewer";
            Assert.That(Speech.IsSaying(Library.Load<SoundClip>(line)), line);
            // Taps until the advice changes. On a finished row an extra mark is added, so a row
            // with 3 of 5 marks leads through Add, Confirm and Subtract in the three rounds.
            while (chart.FindMove(true) == button)
                game.Tap(Finger.Place(button == chart.m_BtnConfirm ? chart.m_BtnAdd.Owner : button.Owner));
        }
    }

    [Test]
    public void EachThingGetsAMark()
    {
        using var game = HeadlessGame.Start("Tally", grade: Grade.Second);
        var chart = Stage.FindFirst<UITallyChart>()!;
        game.RunUntil(() => chart.FindMove(true) != null, "the things");
        // Stops before Confirm, so that the row stays selected and the things are still on the
        // rack when both are counted.
        while (chart.FindMove(true) is { } button && button != chart.m_BtnConfirm)
            game.Tap(Finger.Place(button.Owner));
        game.Run(.5f);
        var marks = chart.m_Menu.pSelectedWidget!.Owner.GetAllBelow<TallyChartCountWidget>();
        // A hidden mark is told by its horizontal scale of 0, so the marks need the half second
        // above to finish their animation.
        Assert.That(
            marks.SelectMany(five => five.m_TallyBars).Count(mark => mark.Transform.LocalScale.X > 0),
            Is.EqualTo(Stage.FindFirst<Cargo>()!.Owner.Children.Count(place => place.ChildCount > 0))
        );
    }

    [TestCase("Tally")]
    [TestCase("Graph")]
    public void WhoIsBusyCountingIsLeftInPeace(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.First);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first thing to count");
        // The pause comes before the first tap, so the hint's hand may have appeared by then; it
        // must be gone after that tap and stay away during the next ones.
        game.Run(3);
        for (var tap = 0; tap < 4; tap++)
        {
            game.Tap(Finger.Place("BtnAdd"));
            game.Run(.6f);
            Assert.That(manager._HintManager!._AnimObject!.IsActive, Is.False, $"a hand after {tap + 1} taps");
        }
    }

    [TestCase("Tally", "BtnConfirm")]
    [TestCase("Graph", "BtnSubmit")]
    public void WhoHasCorrectedARowHearsNoMoreOfTheMistake(string scene, string check)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.First);
        var manager = Stage.FindFirst<MiniGameManager>()!;
        game.RunUntil(() => manager.FindMove(true) != null, "the first thing to count");
        // Brings the row to the right number first. The Subtract after it then leaves exactly one
        // mark missing, and checking that is the mistake.
        while (manager.FindMove(true)!.Value.What.Name == "BtnAdd")
            game.Tap("BtnAdd");
        game.Tap("BtnSubtract");
        game.Tap(check);
        game.Run(1);
        Assert.That(Speech.pIsSpeaking);
        game.Tap("BtnAdd");
        game.Tap(check);
        Assert.That(manager.mMistakes.pCount, Is.Zero);
        // A praise clip on the voice channel shows that the right answer has replaced the speech
        // about the mistake instead of waiting for its end.
        Assert.That(SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pClipName, Does.StartWith("praise-"));
    }

    [TestCase("Tally")]
    [TestCase("Graph")]
    [TestCase("Calendar")]
    public void ThereIsAlwaysSomethingToDo(string scene)
    {
        using var game = HeadlessGame.Start(scene, grade: Grade.Second);
        var content = Stage.FindFirst<OrvaloContentManager>()!;
        game.RunUntil(() => content.pQuestionResponse != null, "the questions");
        // The next try finds no questions of its own.
        OrvaloContentManager.pSelectedGameID = "missing";
        // Loading anew under an unknown ID must end with the set named "sample", and that set must
        // also offer a move, not merely load.
        content.UseLocalContentResponseJSON(true);
        Stage.FindFirst<MiniGameManager>()!.OnPlayAgain();
        game.RunUntil(() => content.pQuestionResponse?.SetID == "sample", "those that lie beside the content");
        game.RunUntil(() => Stage.FindFirst<MiniGameManager>()!.FindMove(true) != null, "something to do");
    }
}
