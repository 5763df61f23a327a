namespace Zidaz;

/// <summary>Playing sound on the mixer thread, with resampling and volume ramps that avoid clicks.</summary>
internal sealed class SoundVoice(SoundData data, double seconds) : IDisposable
{
    private const int BlockFrames = 1024;

    // Volume change per frame: fast at the start and end of a sound, but slow when music is lowered behind speech or goes on where it was.
    // Afterward it comes back in three seconds, first slowly, so that it doesn't swell up between two sentences.
    private const float QuickGlide = 1 / 300f;
    private const float GentleGlide = 1 / 20_000f;
    private const float SlowGlide = 1 / 100_000f;
    private const int FramesToSettle = 4000;
    private const int FramesToGoOn = 20_000;

    /// <summary>Number of frames kept of the previous block. Interpolation needs one frame before its position, and two after it.</summary>
    private const int Kept = 3;

    private readonly int mChannels = data.Channels;

    // Last frames of the previous block, followed by those of the current one. Starts with silence.
    private readonly float[] mBlock = new float[(BlockFrames + Kept) * data.Channels];
    private ISoundReader? mReader;
    private int mFrames = Kept;
    private double mAt = Kept - 1;
    private float mLoudness;
    private int mPlayed;

    public volatile float Volume;
    public volatile float Pitch = 1;
    public volatile bool Loops;

    /// <summary>Tells the voice to fade out and end.</summary>
    public volatile bool IsStopped;

    /// <summary>Resamples the sound and adds it to a stereo buffer. Returns false when it has ended.</summary>
    public bool Mix(Span<float> stereo, int rate)
    {
        var step = data.Rate * (double)Math.Max(Pitch, SoundSource.LowestPitch) / rate;
        var right = mChannels > 1 ? 1 : 0;
        for (var i = 0; i < stereo.Length; )
        {
            if (mAt >= mFrames - 2 && !Refill())
                return false;
            var target = IsStopped ? 0 : Volume;
            // A sound that was muted is heard at once when it is switched on.
            if (mLoudness == 0)
                mPlayed = 0;
            var (down, up) = FindGlides();
            for (; i < stereo.Length && mAt < mFrames - 2; i += 2)
            {
                mLoudness += Math.Clamp(target - mLoudness, -down, up);
                var frame = (int)mAt;
                var part = (float)(mAt - frame);
                var at = (frame - 1) * mChannels;
                stereo[i] += Interpolate(at, part) * mLoudness;
                stereo[i + 1] += Interpolate(at + right, part) * mLoudness;
                mAt += step;
                mPlayed++;
            }
            if (IsStopped && mLoudness == 0)
                return false;
        }
        return true;
    }

    public void Dispose() => mReader?.Dispose();

    private (float Down, float Up) FindGlides()
    {
        var isTune = Loops && data.IsStreamed;
        if (IsStopped)
            return (isTune ? GentleGlide : QuickGlide, QuickGlide);
        if (isTune && seconds > 0 && mPlayed < FramesToGoOn)
            return (GentleGlide, GentleGlide);
        return mPlayed < FramesToSettle ? (QuickGlide, QuickGlide) : (GentleGlide, (mLoudness + .1f) * SlowGlide);
    }

    /// <summary>Returns the value between the second and the third of four frames, on a smooth curve through them (Catmull-Rom).</summary>
    private float Interpolate(int at, float part)
    {
        var a = mBlock[at];
        var b = mBlock[at + mChannels];
        var c = mBlock[at + 2 * mChannels];
        var d = mBlock[at + 3 * mChannels];
        return b + .5f * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));
    }

    private bool Refill()
    {
        if (mReader == null)
        {
            mReader = data.Open();
            if (seconds > 0)
                mReader.Seek((long)(seconds * data.Rate));
        }
        mBlock.AsSpan((mFrames - Kept) * mChannels, Kept * mChannels).CopyTo(mBlock);
        mAt -= mFrames - Kept;
        var rest = mBlock.AsSpan(Kept * mChannels);
        var read = mReader.Read(rest);
        if (read == 0 && Loops)
        {
            mReader.Seek(0);
            read = mReader.Read(rest);
        }
        mFrames = read + Kept;
        return read > 0;
    }
}
