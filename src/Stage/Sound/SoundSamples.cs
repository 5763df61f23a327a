namespace Zidaz;

/// <summary>Decoded samples of a short clip, shared by all voices that play it. Decoded on demand, as far as it has been played.</summary>
internal sealed class SoundSamples(OggReader source, int channels, long frames)
{
    private const int Step = 4096;

    private readonly short[] mSamples = new short[frames * channels];
    private readonly float[] mBlock = new float[Step * channels];
    private OggReader? mSource = source;
    private int mReady;

    private int Channels => channels;

    public ISoundReader Open() => new Reader(this);

    private ReadOnlySpan<short> Get(int from, int count)
    {
        while (mReady < from + count && mSource != null)
        {
            var read = mSource.Read(mBlock) * channels;
            for (var i = 0; i < read; i++)
                mSamples[mReady + i] = (short)(Math.Clamp(mBlock[i], -1, 1) * short.MaxValue);
            mReady += read;
            if (read > 0)
                continue;
            mSource.Dispose();
            mSource = null;
        }
        return mSamples.AsSpan(from, count);
    }

    private sealed class Reader(SoundSamples all) : ISoundReader
    {
        private int mAt;

        public int Read(Span<float> block)
        {
            var count = Math.Min(block.Length / all.Channels * all.Channels, all.mSamples.Length - mAt);
            var samples = all.Get(mAt, count);
            for (var i = 0; i < count; i++)
                block[i] = samples[i] / (float)short.MaxValue;
            mAt += count;
            return count / all.Channels;
        }

        public void Seek(long frame) => mAt = (int)Math.Clamp(frame * all.Channels, 0, all.mSamples.Length);

        public void Dispose() { }
    }
}
