/*
 * Plays a two-key AnimPosition in several modes, advances it in blocks of 30 ticks and compares X
 * after each block with the listed places.
 */
namespace Zidaz.Tests;

using ZVQMiniGames.TraceMode;

public class KeyFrameTests
{
    // Positions after each half second, with one key at 0 s and one at 1 s.
    [TestCase(Mode.FORWARD_ONESHOT, 1, "5 10 10")]
    [TestCase(Mode.FORWARD_INFINITE, 1, "5 0 5")]
    [TestCase(Mode.REVERSE_ONESHOT, 1, "5 10 10")]
    [TestCase(Mode.PINGPONG, 2, "10 5 0")]
    public void TimeRunsByItsMode(Mode mode, float speed, string places)
    {
        Stage.Reset();
        var moved = new SceneObject("Moved").Add<AnimPosition>();
        moved._Mode = mode;
        moved._timeMultiplier = speed;
        moved._Keys = [new PosKey(), new PosKey { _Time = 1, _Position = new Vector3(10, 0, 0) }];
        moved.Play();
        foreach (var place in places.Split(' '))
        {
            Finger.Ticks(30);
            // The tolerance covers about two ticks: 10 units in 60 ticks make about .17 a tick at
            // speed 1.
            Assert.That(moved.Transform.Position.X, Is.EqualTo(float.Parse(place)).Within(.4f));
        }
        // After all the blocks, only the modes that repeat may still be playing.
        Assert.That(moved.IsPlaying(), Is.EqualTo(mode is Mode.FORWARD_INFINITE or Mode.PINGPONG));
    }
}
