namespace Zidaz.Tests;

using System.Buffers.Binary;

public class SoundTests
{
    private SoundSource mSource;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mSource = new SceneObject("Radio").Add<SoundSource>();
    }

    private static SoundClip Tone(float seconds)
    {
        var samples = (int)(seconds * 8000);
        var file = new byte[44 + samples * 2];
        "RIFF    WAVEfmt "u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), 8000);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), samples * 2);
        for (var i = 0; i < samples; i++) BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(44 + i * 2), 10000);
        return SoundClip.Decode("tone.wav", file)!;
    }

    private static void Run(float seconds)
    {
        for (var i = 0; i < seconds * Clock.Rate; i++) Stage.Tick();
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
        Assert.That((mSource.IsPlaying, mSource.Time < .3f), Is.EqualTo((true, true)));
        mSource.Clip = Tone(1);
        Assert.That(mSource.IsPlaying, Is.False, "another clip ends the old one");
        mSource.Enabled = false;
        mSource.Play();
        Assert.That(mSource.IsPlaying, Is.False);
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
        finally { SoundMixer.HasDevice = false; }
    }

    [Test]
    public void WhatIsNoSoundIsSaidSo() => Assert.That(SoundClip.Decode("x.ogg", "OggS and then nothing"u8.ToArray()), Is.Null);
}
