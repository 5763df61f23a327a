namespace Zidaz;

/// <summary>Playing sound on the mixer thread, with resampling and volume ramps that avoid clicks.</summary>
internal sealed class SoundVoice(SoundData data, double seconds) : IDisposable
{
    private const int BlockFrames = 1024;

    // Volume change per frame: fast at the start and end of a sound, but slow when music is lowered behind speech.
    private const float QuickGlide = 1 / 300f;
    private const float GentleGlide = 1 / 20_000f;
    private const int FramesToSettle = 4000;

    private readonly int mChannels = data.Channels;

    // Last frame of the previous block, followed by those of the current one, for interpolation. Starts with one silent frame.
    private readonly float[] mBlock = new float[(BlockFrames + 1) * data.Channels];
    private ISoundReader? mReader;
    private int mFrames = 1;
    private double mAt;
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
            if (mAt >= mFrames - 1 && !Refill())
                return false;
            var target = IsStopped ? 0 : Volume;
            var glide = IsStopped || mPlayed < FramesToSettle ? QuickGlide : GentleGlide;
            for (; i < stereo.Length && mAt < mFrames - 1; i += 2)
            {
                mLoudness += Math.Clamp(target - mLoudness, -glide, glide);
                var frame = (int)mAt;
                var part = (float)(mAt - frame);
                var at = frame * mChannels;
                var a = mBlock[at];
                var b = mBlock[at + right];
                stereo[i] += (a + (mBlock[at + mChannels] - a) * part) * mLoudness;
                stereo[i + 1] += (b + (mBlock[at + mChannels + right] - b) * part) * mLoudness;
                mAt += step;
                mPlayed++;
            }
            if (IsStopped && mLoudness == 0)
                return false;
        }
        return true;
    }

    public void Dispose() => mReader?.Dispose();

    private bool Refill()
    {
        if (mReader == null)
        {
            mReader = data.Open();
            if (seconds > 0)
                mReader.Seek((long)(seconds * data.Rate));
        }
        mBlock.AsSpan((mFrames - 1) * mChannels, mChannels).CopyTo(mBlock);
        mAt -= mFrames - 1;
        var rest = mBlock.AsSpan(mChannels);
        var read = mReader.Read(rest);
        if (read == 0 && Loops)
        {
            mReader.Seek(0);
            read = mReader.Read(rest);
        }
        mFrames = read + 1;
        return read > 0;
    }
}
