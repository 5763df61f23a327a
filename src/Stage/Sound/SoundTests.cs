namespace Zidaz.Tests;

using System.Buffers.Binary;
using static Finger;

public class SoundTests
{
    private SoundSource mSource;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mSource = new SceneObject("Radio").Add<SoundSource>();
    }

    private static SoundClip Tone(float seconds) =>
        SoundClip.Decode("tone.wav", Wave((int)(seconds * 8000), _ => 10000))!;

    private static byte[] Wave(int samples, Func<int, float> value)
    {
        var file = new byte[44 + samples * 2];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), 8000);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), samples * 2);
        for (var i = 0; i < samples; i++)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(44 + i * 2), (short)value(i));
        return file;
    }

    [Test]
    public void EveryClipEndsInItsLength()
    {
        mSource.Clip = Tone(.5f);
        mSource.Mute = true;
        mSource.Play();
        Assert.That((mSource.IsPlaying, mSource.Clip.Length), Is.EqualTo((true, .5f)));
        Run(.25f);
        mSource.Pause();
        Run(1);
        mSource.Play();
        Run(.2f);
        Assert.That(mSource.IsPlaying);
        Run(.1f);
        Assert.That((mSource.IsPlaying, mSource.Time), Is.EqualTo((false, .5f)));

        mSource.Loop = true;
        mSource.Play();
        Run(.7f);
        Assert.That(mSource.IsPlaying);
        Assert.That(mSource.Time, Is.LessThan(.3f));
        mSource.Clip = Tone(1);
        Assert.That(mSource.IsPlaying, Is.False, "another clip ends the old one");
        mSource.Enabled = false;
        mSource.Play();
        Assert.That(mSource.IsPlaying, Is.False);
    }

    [Test]
    public void AClipThatBeginsLateInALongTickIsHeardWhole()
    {
        mSource.Clip = Tone(1);
        Stage.Headless = false;
        try
        {
            SoundMixer.SkipPause();
            var late = Clock.Real + .5;
            SpinWait.SpinUntil(() => Clock.Real > late);
            mSource.Play();
            SoundMixer.Advance();
            Assert.That(mSource.Time, Is.LessThan(.25f));
        }
        finally
        {
            Stage.Headless = true;
        }
    }

    [Test]
    public void TheDeviceHearsWhatPlays()
    {
        SoundMixer.HasDevice = true;
        try
        {
            mSource.Clip = Tone(.5f);
            mSource.Volume = .5f;
            mSource.Play();
            var block = new float[4410];
            SoundMixer.Mix(block, 44100);
            Assert.That(block[^1], Is.EqualTo(.5f * 10000 / 32767).Within(.01f));
            mSource.Stop();
            SoundMixer.Mix(block, 44100);
            Assert.That(block[^1], Is.Zero);
        }
        finally
        {
            SoundMixer.HasDevice = false;
        }
    }

    /// <summary>Each second of the clip is slightly louder than the one before, so that the position can be recognized.</summary>
    [Test]
    public void ADeviceThatComesLaterHearsWhatPlaysThen()
    {
        var ended = new SceneObject("Bell").Add<SoundSource>();
        ended.Clip = Tone(.5f);
        ended.Play();
        mSource.Clip = SoundClip.Decode("steps.wav", Wave(80_000, i => 1000 * (1 + i / 8000)))!;
        mSource.Play();
        var block = new float[4410];
        try
        {
            Run(2.5f);
            SoundMixer.HasDevice = true;
            Run(.1f);
            SoundMixer.Mix(block, 44100);
            Assert.That(block[^1] * 32767, Is.EqualTo(3000).Within(10));

            // Switches to another device without a break.
            Run(2);
            SoundMixer.DropVoices();
            Run(.1f);
            SoundMixer.Mix(block, 44100);
            Assert.That(block[^1] * 32767, Is.EqualTo(5000).Within(10));
        }
        finally
        {
            SoundMixer.HasDevice = false;
            SoundMixer.DropVoices();
        }
    }

    /// <summary>The first file is cached in memory, the second one is streamed.</summary>
    [TestCase("effects/coins.ogg")]
    [TestCase("music/menu.ogg")]
    public void AnOggFilePlaysToItsEnd(string file)
    {
        var clip = SoundClip.Decode(
            file,
            File.ReadAllBytes(Path.Combine(ContentFolder.FindProject()!, "content", file))
        )!;
        var data = clip.Data!;
        using var reader = data.Open();
        var block = new float[1000 * data.Channels];
        var frames = 0L;
        var loudest = 0f;
        while (reader.Read(block) is > 0 and var read)
        {
            frames += read;
            foreach (var sample in block.AsSpan(0, read * data.Channels))
                loudest = Math.Max(loudest, Math.Abs(sample));
        }
        Assert.That((frames, clip.Name), Is.EqualTo((data.Frames, Path.GetFileNameWithoutExtension(file))));
        Assert.That(loudest, Is.InRange(.1f, 1f));
        reader.Seek(data.Frames / 2);
        Assert.That(reader.Read(block), Is.EqualTo(1000));
    }

    /// <summary>Music can resume at any position after a pause.</summary>
    [Test]
    public void AJumpLeadsToWhatIsHeardThere()
    {
        var file = File.ReadAllBytes(Path.Combine(ContentFolder.FindProject()!, "content/music/ambience-sea.ogg"));
        var data = SoundData.Read(file)!;
        var whole = new float[data.Frames * data.Channels];
        using var reader = data.Open();
        reader.Read(whole);
        var block = new float[50 * data.Channels];
        // Runs as a task with a timeout, because a decoder that loses its position never returns.
        var jumps = Task.Run(() =>
        {
            for (var frame = 0; frame < data.Frames - 50; frame += 1 + frame / 50)
            {
                reader.Seek(frame);
                reader.Read(block);
                if (!block.AsSpan().SequenceEqual(whole.AsSpan(frame * data.Channels, block.Length)))
                    return frame;
            }
            return -1;
        });
        Assert.That(jumps.Wait(TimeSpan.FromSeconds(30)));
        Assert.That(jumps.Result, Is.EqualTo(-1));
    }

    /// <summary>What makes an "s" clear lies at about a third of a recording's rate.</summary>
    [Test]
    public void HighTonesStayLoudAtAnotherRate()
    {
        var file = Wave(8000, i => MathF.Sin(i * MathF.Tau * .31f) * 20000);
        var voice = new SoundVoice(SoundData.Read(file)!, 0) { Volume = 1 };
        var block = new float[44100];
        voice.Mix(block, 44100);
        var loudness = MathF.Sqrt(block.AsSpan(4000).ToArray().Average(sample => sample * sample));
        Assert.That(loudness, Is.GreaterThan(.8f * 20000 / 32767 / MathF.Sqrt(2)));
    }

    /// <summary>It doesn't swell up between two sentences.</summary>
    [Test]
    public void MusicIsLoweredSoonAndComesBackSlowly()
    {
        var voice = new SoundVoice(SoundData.Read(Wave(8000, _ => 20000))!, 0) { Volume = 1, Loops = true };
        Assert.That(Hear(1), Is.EqualTo(1).Within(.01));
        voice.Volume = .2f;
        Assert.That(Hear(.4f), Is.EqualTo(.2).Within(.01));
        voice.Volume = 1;
        Assert.That(Hear(1), Is.LessThan(.4f));
        Assert.That(Hear(2.5f), Is.EqualTo(1).Within(.01));
        voice.Volume = 0;
        Assert.That(Hear(1), Is.Zero);
        voice.Volume = 1;
        Assert.That(Hear(.1f), Is.EqualTo(1).Within(.01), "after it was muted");

        float Hear(float seconds)
        {
            var block = new float[(int)(seconds * 44100) * 2];
            voice.Mix(block, 44100);
            return block[^1] * 32767 / 20000;
        }
    }

    [Test]
    public void ABrokenSoundStaysSilent()
    {
        var file = File.ReadAllBytes(Path.Combine(ContentFolder.FindProject()!, "content/effects/door.ogg"));
        file.AsSpan(200, file.Length / 2).Clear();
        SoundMixer.HasDevice = true;
        try
        {
            mSource.Clip = SoundClip.Decode("door.ogg", file);
            mSource.Play();
            var block = new float[4410];
            SoundMixer.Mix(block, 44100);
            Assert.That(block, Is.All.Zero);
            Run(mSource.Clip!.Length + .1f);
            Assert.That(mSource.IsPlaying, Is.False);
        }
        finally
        {
            SoundMixer.HasDevice = false;
        }
    }

    [Test]
    public void ALoopAtAnotherRateHasNoGapOrClick()
    {
        // A low sine wave whose end matches its start.
        var file = Wave(8000, i => MathF.Sin(i * MathF.Tau / 400) * 20000);
        var voice = new SoundVoice(SoundData.Read(file)!, 0) { Volume = 1, Loops = true };
        var block = new float[44100 * 4];
        voice.Mix(block, 44100);
        var jump = 0f;
        for (var i = 2; i < block.Length; i += 2)
            jump = Math.Max(jump, Math.Abs(block[i] - block[i - 2]));
        Assert.That(jump, Is.LessThan(.003f));
        Assert.That(block.AsSpan(block.Length / 2).ToArray().Max(), Is.EqualTo(.61f).Within(.01f));
    }

    /// <summary>Many taps in a row don't sound like a machine, but a chime stays in tune.</summary>
    [TestCase("tap", true)]
    [TestCase("right", false)]
    public void OnlySoundsWithoutAMelodyVary(string name, bool varies)
    {
        var file = File.ReadAllBytes(Path.Combine(ContentFolder.FindProject()!, $"content/effects/{name}.ogg"));
        mSource.Clip = SoundClip.Decode(name, file);
        SoundMixer.HasDevice = true;
        try
        {
            Assert.That(Hear().SequenceEqual(Hear()), Is.Not.EqualTo(varies));
        }
        finally
        {
            SoundMixer.HasDevice = false;
        }

        float[] Hear()
        {
            mSource.Play();
            var block = new float[4410];
            SoundMixer.Mix(block, 44100);
            SoundMixer.DropVoices();
            return block;
        }
    }

    [TestCase("OggS and then nothing")]
    [TestCase("RIFF1234WAVEdata12345678")]
    [TestCase("text")]
    public void WhatIsNoSoundIsSaidSo(string file) =>
        Assert.That(SoundClip.Decode("x.ogg", System.Text.Encoding.ASCII.GetBytes(file)), Is.Null);
}
