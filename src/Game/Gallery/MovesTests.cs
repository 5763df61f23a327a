namespace Zidaz.Tests;

using DEZidaz.Gallery;
using static Finger;

/// <summary>Runs the debug scene for movement for half a minute.</summary>
public class MovesTests
{
    [Test]
    public void EverybodyGetsWhereTheyWant()
    {
        Stage.Reset();
        var load = Stage.LoadScene("GalleryMoves");
        while (!load.IsDone)
            Stage.Tick();
        var stops = 0;
        Stage.FindFirst<TimelinePlayer>()!.Stopped += _ => stops++;
        Ticks(35 * Clock.Rate);

        using (Assert.EnterMultipleScope())
        {
            Assert.That(
                Stage.FindFirst<MovesChild>()!.pDone,
                Is.SupersetOf(new[] { "Top", "Platform", "Swim", "Home" })
            );
            Assert.That(Stage.FindAll<MovesPet>().Select(pet => pet.pReached), Is.All.GreaterThan(1));
            Assert.That(
                Stage.FindAll<PathFollower>().Select(follower => follower.IsPlaying),
                Is.EqualTo(new[] { true, true, true })
            );
            Assert.That(Stage.FindFirst<MovesBall>()!.pHit, Is.Not.Empty.And.Not.EqualTo("Thrower"));
            Assert.That(stops, Is.EqualTo(1));
        }
    }
}
