/*
 * Plays the bar chart without a screen and checks what a child's fingers do to it. Tests that
 * touch the chart wait until FindMove(true) finds a move, because touches before the first
 * question have no bar to act on. They then press, drag or tap by widget path and read the result
 * from pAnswerToSubmit, the highlight, the picture's position or the speech. Each test starts and
 * disposes its own game, so no answer carries over.
 */
namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.TallyChart.Graphing;

public class GraphTests
{
    /// <summary>
    /// NUnit runs this once for each value of Play.
    /// </summary>
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Graph", Grade.Second);

    /// <summary>A grade whose lessons don't include the game borrows the questions of another grade.</summary>
    [Test]
    public void NobodyIsAskedAnotherGamesQuestions()
    {
        // The null checks let the condition be polled before the content manager or its question
        // exists.
        using var game = HeadlessGame.Start("Graph", grade: Grade.First);
        game.RunUntil(
            () => Stage.FindFirst<OrvaloContentManager>()?.pQuestionResponse?.GameSetup?.GameName == "Graph",
            "its own questions"
        );
    }

    [Test]
    public void AFingerDrawsTheBarThatIsAskedFor()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => graph.FindMove(true) != null, "the first bar");
        // The first question belongs to bar 1, so a drag over bar 2 is ignored and the answer
        // stays 0.
        Draw("2", .65f);
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.Zero, "another bar");
        Draw("1", .35f);
        // The height is rounded up to a whole count: with a highest value of 10, .35 * 10 = 3.5
        // gives 4.
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.EqualTo(4));

        // Drags from 5% above the foot of the bar to the given fraction of its height. Subtracting
        // .5 turns a height measured from the foot into an offset from the middle.
        void Draw(string bar, float height)
        {
            var middle = Finger.Place("Bars/" + bar);
            var size = Stage.Find("Bars/" + bar)!.Rect!.Size.Y;
            game.Drag(middle - new Vector2(0, size * .45f), middle + new Vector2(0, size * (height - .5f)));
        }
    }

    [TestCase(1)]
    [TestCase(20)]
    public void AFingerThatSweepsDownToTheCardEmptiesTheBar(int ticks)
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => graph.FindMove(true) != null, "the first bar");
        var card = Finger.Place("Bars/1/Card");
        // Each press resets the count last drawn to 0. The card also gives 0, so a tap there is no
        // change, whereas a finger that comes down from the bar goes from a positive count to 0
        // and empties it.
        Finger.Tap(Finger.Place("Bars/1"));
        Finger.Tap(card);
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.Positive, "a tap on the card changes nothing");
        Finger.Press(Finger.Place("Bars/1"));
        Finger.Move(card, ticks);
        Finger.Lift();
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.Zero);
    }

    /// <summary>A finger that still lies on the bar never keeps quite still.</summary>
    [Test]
    public void ACrateThatTheOtherHandAddsStays()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        game.RunUntil(() => graph.FindMove(true) != null, "the first bar");
        // The middle can lie right on the border between two counts (.5 * 10 = 5), so the finger
        // rests a little higher, where a tiny movement can't tip the rounding.
        var middle = Finger.Place("Bars/1") + new Vector2(0, 10);
        Finger.Press(middle - new Vector2(0, 100));
        Finger.Move(middle);
        var drawn = graph.m_TallyChart.pAnswerToSubmit;
        Finger.Press(Finger.Place("BtnAdd"), finger: 1);
        Finger.Lift(finger: 1);
        // A sideways step gives the same count as before, so the bar must keep the crate from the
        // button instead of going back to the drawn height.
        Finger.Move(middle + Vector2.UnitX);
        Assert.That(graph.m_TallyChart.pAnswerToSubmit, Is.EqualTo(drawn + 1));
    }

    [Test]
    public void AnAnswerIsSeenToBeRightOrWrong()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        ChooseWrong("Bars/1");
        // Makes right moves until every bar is built and the mode changes.
        do Choose(true);
        while (graph.m_TallyChart.pCurrentMode == GameMode.Tally);
        // From here on the thing tapped must itself be a bar, so there is no name to fall back on.
        ChooseWrong(null);
        var right = Choose(true)!;
        game.Run(.1f);
        Shots.Save("graph-right");
        Assert.That(right.m_HighlightWidget!.pVisible, "it lights up");
        game.RunUntil(() => graph.FindMove(true) != null, "the next question");
        Assert.That(right.m_HighlightWidget.pVisible, Is.False);

        void ChooseWrong(string? built)
        {
            // While the bars are built, the tap may land on something that isn't a bar. Choose
            // then returns null, and the bar named by the caller is watched instead.
            var chosen = Choose(false) ?? Stage.Find(built!)!.Get<UIGraphBarWidget>()!;
            var wrong = chosen.m_RawImage!.Owner.Transform;
            var place = wrong.LocalPosition;
            // The shake lasts half a second, so after a tenth the picture is still away from its
            // place.
            game.Run(.1f);
            Shots.Save("graph-wrong");
            Assert.That(wrong.LocalPosition, Is.Not.EqualTo(place), "it shakes");
        }

        UIGraphBarWidget? Choose(bool isRight)
        {
            game.RunUntil(() => graph.FindMove(isRight) != null, "something to tap");
            var what = graph.FindMove(isRight)!.Value.What;
            game.Tap(Finger.Place(what));
            return what.Get<UIGraphBarWidget>();
        }
    }

    [Test]
    public void WhoHasAskedForTheQuestionIsLeftToThink()
    {
        using var game = HeadlessGame.Start("Graph", grade: Grade.Second);
        var graph = Stage.FindFirst<GameManager>()!;
        // Waiting for silence as well keeps the first reading of the question from being mistaken
        // for the help.
        game.RunUntil(() => graph.FindMove(true) != null && !Speech.pIsSpeaking, "the first question");
        game.Tap("BtnHelp");
        game.RunUntil(() => !Speech.pIsSpeaking, "the help and the question");
        // Speech that followed by itself within these three seconds would fail the test.
        game.Run(3);
        Assert.That(Speech.pIsSpeaking, Is.False);
    }
}
