namespace Zidaz;

using System.Buffers.Binary;
using NVorbis;

/// <summary>The samples of a clip. Short ones are unpacked once and kept; long ones are read as they play.</summary>
internal sealed class SoundData
{
    private const double LongestKept = 15;

    private readonly byte[] mFile;
    private readonly int mWaveStart = -1;
    private readonly Lock mLock = new();
    private short[]? mSamples;

    private SoundData(byte[] file, int rate, int channels, long frames, int waveStart) => (mFile, Rate, Channels, Frames, mWaveStart) = (file, rate, channels, frames, waveStart);

    public int Rate { get; }

    public int Channels { get; }

    public long Frames { get; }

    public double Seconds => Frames / (double)Rate;

    /// <summary>Null if it is neither Ogg Vorbis nor 16-bit WAV.</summary>
    public static SoundData? Read(byte[] file)
    {
        if (file.AsSpan().StartsWith("RIFF"u8)) return ReadWave(file);
        if (!file.AsSpan().StartsWith("OggS"u8)) return null;
        try
        {
            using var reader = new VorbisReader(new MemoryStream(file), true);
            return new SoundData(file, reader.SampleRate, reader.Channels, reader.TotalSamples, -1);
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or InvalidOperationException) { return null; }
    }

    /// <summary>Reads on from a place; each player has its own.</summary>
    public ISoundReader Open() => Seconds <= LongestKept || mWaveStart >= 0 ? new KeptReader(this, Unpack()) : new OggReader(mFile);

    private static SoundData? ReadWave(byte[] file)
    {
        var (rate, channels) = (0, 0);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var kind = file.AsSpan(at, 4);
            var size = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(at + 4));
            if (size < 0) return null;
            var body = at + 8;
            if (kind.SequenceEqual("fmt "u8) && body + 16 <= file.Length)
            {
                if (BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(body + 14)) != 16) return null;
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(body + 2)), BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(body + 4)));
            }
            else if (kind.SequenceEqual("data"u8) && channels > 0 && rate > 0)
            {
                return new SoundData(file, rate, channels, Math.Min(size, file.Length - body) / 2 / channels, body);
            }
            at = body + size + (size & 1);
        }
        return null;
    }

    private short[] Unpack()
    {
        lock (mLock)
        {
            if (mSamples != null) return mSamples;
            var samples = new short[Frames * Channels];
            if (mWaveStart >= 0)
            {
                Buffer.BlockCopy(mFile, mWaveStart, samples, 0, samples.Length * 2);
                return mSamples = samples;
            }
            using var reader = new OggReader(mFile);
            var block = new float[4096 * Channels];
            for (var at = 0; at < samples.Length;)
            {
                var read = reader.Read(block) * Channels;
                if (read == 0) break;
                for (var i = 0; i < read && at < samples.Length; i++) samples[at++] = (short)(Math.Clamp(block[i], -1, 1) * short.MaxValue);
            }
            return mSamples = samples;
        }
    }

    private sealed class KeptReader(SoundData data, short[] samples) : ISoundReader
    {
        private int mAt;

        public int Read(Span<float> block)
        {
            var count = Math.Min(block.Length, samples.Length - mAt) / data.Channels * data.Channels;
            for (var i = 0; i < count; i++) block[i] = samples[mAt + i] / (float)short.MaxValue;
            mAt += count;
            return count / data.Channels;
        }

        public void Seek(long frame) => mAt = (int)Math.Clamp(frame * data.Channels, 0, samples.Length);

        public void Dispose() { }
    }

    private sealed class OggReader(byte[] file) : ISoundReader
    {
        private readonly VorbisReader mReader = new(new MemoryStream(file), true);

        public int Read(Span<float> block) => mReader.ReadSamples(block) / mReader.Channels;

        public void Seek(long frame) => mReader.SeekTo(Math.Clamp(frame, 0, mReader.TotalSamples));

        public void Dispose() => mReader.Dispose();
    }
}
