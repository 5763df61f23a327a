/*
 * Plays the lunch box game headlessly with simulated taps and drags. Two tests leave the whole
 * game to GamePlayer; the others start it, wait until the voice or the things are there, then act
 * and compare the outcome. Game time has to run between actions, as things fly to their places.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using ZVQMiniGames.Sorting.LunchBox;

public class LunchTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Lunch");

    [Test]
    public void InAYearWithoutItAnothersLessonIsPlayed() => GamePlayer.Play(Play.Right, "Lunch", Grade.Second);

    [Test]
    public void WhoBeginsAtOnceStillHearsTheTask()
    {
        using var game = HeadlessGame.Start("Lunch");
        var voice = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!;
        game.RunUntil(() => voice.pClipName?.StartsWith("order-") == true, "the task");
        var counter = Stage.FindFirst<UIMain>()!;
        // FindMove gives the next thing in the right order, but the done button once the tin is
        // full, so the loop must end first.
        for (; !counter.AreLunchBoxesFull(); game.Run(.2f))
            game.Tap(Finger.Place(counter.FindMove(true)!.Value.What));
        // The task must still be heard, as the hint about the button waits for its end.
        Assert.That(Speech.pIsSpeaking && voice.pClipName!.StartsWith("order-"));
        game.RunUntil(() => voice.pClipName == "lunch-check", "the next step");
    }

    [Test]
    public void AThingLiesWhereItWasLetGoUnlessThatPlaceIsFull()
    {
        using var game = HeadlessGame.Start("Lunch");
        game.RunUntil(() => Stage.FindFirst<UIMain>()?.FindMove(true) != null, "the things");
        game.Run(1);
        // Things are dealt at random, so they are numbered from left to right.
        var things = Stage
            .FindAll<UIWidget>()
            .FindAll(widget => widget.pData is Answer)
            .OrderBy(thing => thing.pPosition.X)
            .ToArray();
        Drop(0, "LunchboxMiddle", "LunchboxMiddle");
        // The middle is taken, so the thing goes to the first free row place, which thing 0 has
        // left.
        Drop(1, "LunchboxMiddle", "Row1");
        Drop(1, "Task", "Row1");
        Drop(1, null, "LunchboxLeft");
        Drop(2, "LunchboxRight", "LunchboxRight");
        Assert.That(Stage.FindFirst<UIMain>()!.pDoneButton.pState, Is.EqualTo(WidgetState.INTERACTIVE));
        // Picking a thing out of the tin disables the button; the drop then takes the first free
        // row place, not the one aimed at.
        Drop(0, "Row3", "Row1");
        Assert.That(Stage.FindFirst<UIMain>()!.pDoneButton.pState, Is.EqualTo(WidgetState.DISABLED));

        void Drop(int thing, string? onto, string expected)
        {
            game.Drag(Finger.Place(things[thing].Owner), onto == null ? new Vector2(640, -200) : Finger.Place(onto));
            game.Run(1);
            Assert.That(
                Vector2.Distance(Finger.Place(things[thing].Owner), Finger.Place(expected)),
                Is.LessThan(1),
                $"dropped onto {onto}"
            );
        }
    }
}
