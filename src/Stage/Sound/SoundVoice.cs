namespace Zidaz;

/// <summary>One source as the sound device's thread plays it. Its volume glides, so that nothing clicks.</summary>
internal sealed class SoundVoice(SoundData data, double seconds) : IDisposable
{
    private const int BlockFrames = 512;
    private const float Glide = 1 / 300f;

    private readonly ISoundReader mReader = Open(data, seconds);
    private readonly float[] mBlock = new float[BlockFrames * data.Channels];
    private int mFrames;
    private double mAt;
    private float mVolume;

    public volatile float Volume;
    public volatile float Pitch = 1;
    public volatile bool Loops;

    /// <summary>Fades out and ends.</summary>
    public volatile bool IsStopped;

    /// <summary>Adds stereo frames at the given rate; false when there is nothing left.</summary>
    public bool Mix(Span<float> stereo, int rate)
    {
        var step = data.Rate * (double)Math.Max(Pitch, .01f) / rate;
        var right = data.Channels > 1 ? 1 : 0;
        for (var i = 0; i < stereo.Length; i += 2)
        {
            while (mAt >= mFrames)
            {
                mAt -= mFrames;
                mFrames = mReader.Read(mBlock);
                if (mFrames > 0) continue;
                if (!Loops) return false;
                mReader.Seek(0);
                mFrames = mReader.Read(mBlock);
                if (mFrames == 0) return false;
            }
            var target = IsStopped ? 0 : Volume;
            mVolume += Math.Clamp(target - mVolume, -Glide, Glide);
            if (IsStopped && mVolume <= 0) return false;
            var frame = (int)mAt;
            var next = Math.Min(frame + 1, mFrames - 1);
            var part = (float)(mAt - frame);
            stereo[i] += Between(frame, next, 0, part) * mVolume;
            stereo[i + 1] += Between(frame, next, right, part) * mVolume;
            mAt += step;
        }
        return true;
    }

    public void Dispose() => mReader.Dispose();

    private static ISoundReader Open(SoundData data, double seconds)
    {
        var reader = data.Open();
        if (seconds > 0) reader.Seek((long)(seconds * data.Rate));
        return reader;
    }

    private float Between(int frame, int next, int channel, float part)
    {
        var (a, b) = (mBlock[frame * data.Channels + channel], mBlock[next * data.Channels + channel]);
        return a + (b - a) * part;
    }
}
