namespace Zidaz.Tests;

using DEZidaz;
using static Zidaz.Tests.Finger;

/// <summary>Allocation of channels, events for their owners, and volume during speech.</summary>
public class SoundChannelTests
{
    // WAV file with a single sample, which is a placeholder for a sound in an archive.
    private const string Placeholder = "UklGRgAAAABXQVZFZm10IBAAAAABAAEAQB8AAIA+AAACABAAZGF0YQIAAAAAAA==";

    private static readonly List<string> Heard = [];
    private SceneObject mOwner;
    private SoundClip mTap;
    private SoundClip mPop;
    private SoundClip mCheer;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        Heard.Clear();
        Library.Load<Template>("PfSoundChannels")!.Copy();
        mOwner = new SceneObject("Owner");
        mOwner.Add<Ear>();
        mTap = Clip("tap");
        mPop = Clip("pop");
        mCheer = Clip("cheer");
        Ticks(2);
    }

    [TestCase(false, "PLAY tap, END tap, PLAY pop, END_QUEUE pop")]
    [TestCase(true, "PLAY tap, END tap, PLAY pop, END pop, PLAY tap, END tap")]
    public void AQueueTellsWhatItPlays(bool loops, string heard)
    {
        var settings = new SoundSettings
        {
            _Pool = "SFX_Pool",
            _Loop = loops,
            _EventTarget = mOwner,
        };
        var channel = SoundChannel.Play([mTap, mPop], settings, null, false)!;
        Ticks((int)((mTap.Length * 2 + mPop.Length + .2f) * Clock.Rate));
        Assert.That(string.Join(", ", Heard), Does.StartWith(heard));
        Assert.That(channel.pInUse, Is.EqualTo(loops));
    }

    [Test]
    public void WhoWantsNoMusicHasNoneAtTheNextStart()
    {
        var family = SoundChannel.pFamily;
        foreach (var known in new[] { "ann", null, "bob", "ann", null })
        {
            SoundChannel.pFamily = () => known;
            if (!StoredSettings.Has("TOPM_ann"))
                SoundChannel.pTurnOffMusicGroup = true;
            Assert.That(SoundChannel.pTurnOffMusicGroup, Is.EqualTo(known != "bob"));
            Assert.That(SoundChannel.pTurnOffSoundGroup, Is.False);
        }
        SoundChannel.pFamily = family;
    }

    [Test]
    public void AChannelWithoutAPoolJoinsTheUsualOne()
    {
        var usual = SoundChannel.pDefaultPool;
        var free = SoundChannel.AddChannel(new SoundSettings { _Channel = "Free" })!;
        var own = SoundChannel.AddChannel(new SoundSettings { _Channel = "Own", _Pool = "New_Pool" })!;
        using (Assert.EnterMultipleScope())
        {
            Assert.That(free._Pool, Is.EqualTo(usual));
            Assert.That(own._Pool, Is.EqualTo("New_Pool"));
            Assert.That(SoundChannel.pDefaultPool, Is.EqualTo(usual));
            Assert.That(SoundChannel.FindChannel(null, "Free"), Is.EqualTo(free));
            Assert.That(SoundChannel.FindChannel(null, "Own"), Is.Null);
            Assert.That(SoundChannel.FindChannel("New_Pool", "Own"), Is.EqualTo(own));
        }
    }

    [Test]
    public void TheOldestOfTheLeastImportantSoundsGivesWay()
    {
        foreach (var priority in new[] { 2, 1, 1, 3 })
        {
            SoundChannel.Play(mCheer, "SFX_Pool", priority, false, mOwner);
            Ticks(1);
        }
        Heard.Clear();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(SoundChannel.Play(mTap, "SFX_Pool", 1, false) == null, "an equal doesn't push it out");
            Assert.That(SoundChannel.Play(mTap, "SFX_Pool", 2, false, mOwner)!.pName, Is.EqualTo("SFXChannel2"));
            Assert.That(
                SoundChannel.Play(mPop, "SFX_Pool", 0, true, mOwner)!.pName,
                Is.EqualTo("SFXChannel3"),
                "unless by force"
            );
            Assert.That(Heard, Is.EqualTo(new[] { "STOP cheer", "PLAY tap", "STOP cheer", "PLAY pop" }));
            Assert.That(
                SoundChannel.Play(mTap, "SFX_Pool", "SFXChannel", 2, true) == null,
                "a named channel gives way to more important sounds only"
            );
        }
    }

    [Test]
    public void TheNewestVoiceIsHeardWhateverTheLastOneAnswers()
    {
        SoundChannel.Play(mCheer, "VO_Pool", true, mOwner);
        mOwner.Get<Ear>()!.AnswersWith = mPop;
        Assert.That(SoundChannel.Play(mTap, "VO_Pool", true)!.pClip, Is.EqualTo(mTap));
        Assert.That(Heard, Is.EqualTo(new[] { "PLAY cheer", "STOP cheer", "PLAY pop", "STOP pop" }));
    }

    [Test]
    public void AListOfTunesIsPlayedToItsEnd()
    {
        SoundChannel.Play([mTap, mPop], "Music_Pool", 0, true, mOwner);
        Ticks((int)((mTap.Length + mPop.Length + .2f) * Clock.Rate));
        Assert.That(Heard, Is.EqualTo(new[] { "PLAY tap", "END tap", "PLAY pop", "END_QUEUE pop" }));
    }

    [Test]
    public void ASoundThatCantBeFetchedHoldsNobodyUp()
    {
        using var game = HeadlessGame.Start("AlphabetSoundBox");
        Heard.Clear();
        var owner = new SceneObject("Owner");
        owner.Add<Ear>();
        var away = SoundClip.Decode("Away.wav", Convert.FromBase64String(Placeholder));
        var channel = SoundChannel.Play(away, "SFX_Pool1", true, owner)!;
        game.RunUntil(() => !channel.pInUse, "the failure");
        SoundChannel.Play([away, mTap], "SFX_Pool2", 0, true, owner);
        game.RunUntil(() => Heard.Count == 5, "the next sound");
        Assert.That(Heard, Is.EqualTo(new[] { "STOP Away", "PLAY Away", "END Away", "PLAY tap", "END_QUEUE tap" }));
    }

    [Test]
    public void ASoundThatIsStillFetchedCanBeStopped()
    {
        SoundChannel.Play(mCheer, "VO_Pool", true);
        var channel = SoundChannel.Play(
            SoundClip.Decode("Away.wav", Convert.FromBase64String(Placeholder)),
            "VO_Pool",
            true,
            mOwner
        )!;
        Ticks(2);
        Assert.That((channel.pIsPlaying, Heard.Count), Is.EqualTo((true, 0)));
        channel.Stop();
        Assert.That(
            Heard,
            Is.EqualTo(new[] { "STOP Away" }),
            "the one before was stopped, too, but it had another owner"
        );
    }

    [Test]
    public void MusicIsSoftWhileTheVoiceSpeaks()
    {
        SoundChannel.SetGlobalVolumeReduction("VO_Pool", "VOChannel", .8f);
        var music = SoundChannel.Play(mCheer, "Music_Pool", false)!;
        var loudness = music.pAudioSource!.Volume;
        SoundChannel.Play(mTap, "VO_Pool", true);
        Assert.That(music.pAudioSource.Volume, Is.EqualTo(loudness * .2f).Within(.001f));
        var all = new SceneObject("Quiet").Add<GlobalVolumeModifier>();
        Assert.That(music.pAudioSource.Volume, Is.EqualTo(loudness), "nor is it while something else decides");
        StageObject.DestroyNow(all.Owner);
        Assert.That(music.pAudioSource.Volume, Is.EqualTo(loudness * .2f).Within(.001f));
        Ticks((int)(mTap.Length * Clock.Rate) + 3);
        Assert.That(music.pAudioSource.Volume, Is.EqualTo(loudness));
    }

    /// <summary>The voice would drown the sound of a right answer, so it waits.</summary>
    [TestCase("right", .35f)]
    [TestCase("wrong", .35f)]
    [TestCase("coins", 0)]
    public void TheSoundOfAnAnswerIsHeardBeforeTheWordsAboutIt(string sound, float seconds)
    {
        SoundChannel.SetGlobalVolumeReduction("VO_Pool", "VOChannel", .8f);
        var sign = Effects.Play(Clip(sound))!.pAudioSource!;
        Speech.Say(Clip("word-milk"));
        var voice = SoundChannel.FindChannel("VO_Pool", "VOChannel")!;
        Assert.That(voice.pIsPlaying);
        Assert.That(sign.Volume, Is.EqualTo(seconds > 0 ? 1 : .2f).Within(.001f));
        var began = Clock.Game;
        while (voice.pAudioSource!.Time == 0)
            Ticks(1);
        Assert.That(Clock.Game - began, Is.EqualTo(seconds).Within(.05));
        Assert.That(sign.Volume, Is.EqualTo(.2f).Within(.001f));
    }

    [Test]
    public void ATuneGoesOnWhereItWasInTheLastPlace()
    {
        var village = Clip("village");
        foreach (var place in new[] { 0, 2, 4 })
        {
            var music = SoundChannel.Play(village, SoundChannel.MusicPool, true)!;
            Assert.That(music.pAudioSource!.Time, Is.EqualTo(place).Within(.1f));
            Ticks(2 * Clock.Rate);
            SoundChannel.KillAll();
            Assert.That(SoundChannel.Play(Clip("menu"), SoundChannel.MusicPool, true)!.pAudioSource!.Time, Is.Zero);
            SoundChannel.KillAll();
        }
    }

    [Test]
    public void TriggersFireInEveryRound()
    {
        var triggers = new SoundTriggerList([
            new SoundTrigger { _Name = "clap", _Time = mCheer.Length * .2f },
            new SoundTrigger { _Name = "end", _Time = mCheer.Length * .999f },
        ]);
        SoundChannel.Play(
            mCheer,
            new SoundSettings
            {
                _Pool = "SFX_Pool",
                _Loop = true,
                _EventTarget = mOwner,
            },
            triggers,
            false
        );
        Ticks((int)(mCheer.Length * 1.5f * Clock.Rate));
        Assert.That(Heard, Is.EqualTo(new[] { "PLAY cheer", "clap", "end", "clap" }));
    }

    private static SoundClip Clip(string name) => Library.Load<SoundClip>(name)!;

    private sealed class Ear : Component
    {
        /// <summary>Clip that is played once in response to a sound that was cut off.</summary>
        public SoundClip? AnswersWith;

        private void OnSnEvent(SoundEvent e)
        {
            Heard.Add(e.mTrigger ?? $"{e.mType} {e.mClip!.Name}");
            if (e.mType != SoundEventType.STOP || AnswersWith == null)
                return;
            var answer = AnswersWith;
            AnswersWith = null;
            SoundChannel.Play(answer, "VO_Pool", true, Owner);
        }
    }
}
