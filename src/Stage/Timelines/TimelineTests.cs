/*
 * Plays a timeline in whole engine ticks and checks poses, active flags, calls, sounds and the
 * stop event. Begin resets the engine and builds the same small scene before each test; two tests
 * add a sound to it. Ear records the calls that arrive, and mStops counts how often playback
 * ended.
 */
namespace Zidaz.Tests;

using static Finger;

public class TimelineTests
{
    private sealed class Ear : Component
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Reached by name through the Do of a TimelineCall, so both must match.
        /// </summary>
        private void Say(string what) => Heard.Add(what);
    }

    private TimelinePlayer mPlayer;
    private SceneObject mCamera;
    private SceneObject mGirl;
    private Ear mEar;
    private int mStops;

    /// <summary>A timeline of one second: a camera is active for the first half, a girl walks and returns, and two words are spoken.</summary>
    [SetUp]
    public void Begin()
    {
        // Also empties the static list of playing timelines, so that no player of an earlier test
        // is sampled again.
        Stage.Reset();
        mStops = 0;
        mPlayer = new SceneObject("Play").Add<TimelinePlayer>();
        mCamera = new SceneObject("Camera", mPlayer.Owner);
        mGirl = new SceneObject("Girl", mPlayer.Owner);
        mEar = mGirl.Add<Ear>();
        mPlayer.Stopped += _ => mStops++;
        mPlayer.Timeline = new Timeline
        {
            Length = 1,
            Active = [new TimelineFlag { Of = "Camera", To = .5f }],
            Clips =
            [
                new TimelineClip { Of = "Girl", Clip = Way(0, 5) },
                new TimelineClip
                {
                    Of = "Girl",
                    Clip = Way(5, 0),
                    At = .5f,
                },
            ],
            Calls =
            [
                new TimelineCall
                {
                    Of = "Girl",
                    Do = "Say",
                    With = "hello",
                },
                new TimelineCall
                {
                    Of = "Girl",
                    Do = "Say",
                    With = "bye",
                    At = .9f,
                },
            ],
        };
    }

    private static Clip Way(float from, float to) =>
        new() { Length = .5f, Tracks = { new ClipTrack("", "at", [0, .5f], [from, 0, 0, to, 0, 0]) } };

    [Test]
    public void ItMovesCallsAndEndsOnce()
    {
        mPlayer.Play();
        // 15 / 60 = .25 s is half of the first clip, so x is halfway from 0 to 5.
        Ticks(15);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mGirl.Transform.Position.X, Is.EqualTo(2.5f).Within(.01f));
            Assert.That(mCamera.Active);
            Assert.That(mEar.Heard, Has.Count.EqualTo(1));
        }
        mPlayer.Pause();
        Ticks(20);
        Assert.That(mPlayer.Time, Is.EqualTo(.25f).Within(.001f));
        mPlayer.Play();
        // .25 s + 1 s is capped at the duration of 1 s, where the second clip ends at x = 0.
        Ticks(60);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mGirl.Transform.Position.X, Is.EqualTo(0f));
            Assert.That(mCamera.Active, Is.False);
            Assert.That(mStops, Is.EqualTo(1));
            Assert.That(mEar.Heard, Is.EqualTo(new[] { "hello", "bye" }));
        }
        // At the end, Play goes back to 0 without counting as a jump, so "hello" is sent again as
        // the third message.
        mPlayer.Play();
        Ticks(2);
        Assert.That((mCamera.Active, mEar.Heard.Count), Is.EqualTo((true, 3)), "starts over");
    }

    [Test]
    public void AJumpShowsItsMomentAndOneToTheEndEndsIt()
    {
        mPlayer.Timeline!.Sounds.Add(new TimelineSound { Clip = new SoundClip { Length = .5f } });
        mPlayer.Play();
        Ticks(1);
        mPlayer.Time = .75f;
        // This tick plays on to about .767 s, where x is about 2.33, hence the wide tolerance.
        Ticks(1);
        Assert.That((mGirl.Transform.Position.X, mCamera.Active), Is.EqualTo((2.5f, false)).Within(.2f));
        Assert.That(mPlayer.Get<SoundSource>()!.IsPlaying, Is.False, "what was said before");
        mPlayer.Pause();
        // Even when paused, a jump to the end raises Stopped. The player then leaves the list, so
        // the remaining ticks raise nothing.
        mPlayer.Time = mPlayer.Duration;
        Ticks(5);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(mStops, Is.EqualTo(1));
            Assert.That(mPlayer.IsPlaying, Is.False);
            Assert.That(mEar.Heard, Has.Count.EqualTo(1));
        }
    }

    /// <summary>On a slow machine the sound runs ahead of the pictures, or starts late.</summary>
    [TestCase(.3f, .8f)]
    [TestCase(-.3f, .5f)]
    public void ItFollowsItsSoundAndNeverTheOtherWay(float ahead, float then)
    {
        mPlayer.Timeline!.Sounds.Add(new TimelineSound { Clip = new SoundClip { Length = 1 } });
        mPlayer.Play();
        Ticks(30);
        var sound = mPlayer.Get<SoundSource>()!;
        // At +.3 the sound is near .8 and the picture near .52, more than .1 apart, so the picture
        // skips ahead. At -.3 the sound is near .2, and the picture waits at .5.
        var heard = sound.Time += ahead;
        Ticks(1);
        Assert.That((mPlayer.Time, sound.Time), Is.EqualTo((then, heard + 1 / 60f)).Within(.03f));
    }
}
