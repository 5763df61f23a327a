namespace Zidaz;

using System.Buffers.Binary;

/// <summary>The encoded file of a clip, and the format from its header, which is read without decoding the sound.</summary>
internal sealed class SoundData
{
    /// <summary>Clips longer than this many seconds are streamed (decoded each time they are played) instead of being kept in memory.</summary>
    private const double LongestKept = 15;

    private const int MaxChannels = 8;
    private const int MaxRate = 192_000;

    private readonly byte[] mFile;
    private readonly int mWaveStart;
    private readonly WeakReference<SoundSamples?> mSamples = new(null);

    private SoundData(byte[] file, int rate, int channels, long frames, int waveStart)
    {
        mFile = file;
        Rate = rate;
        Channels = channels;
        Frames = frames;
        mWaveStart = waveStart;
    }

    public int Rate { get; }

    public int Channels { get; }

    public bool IsStreamed => Seconds > LongestKept;

    public long Frames { get; }

    public double Seconds => Frames / (double)Rate;

    /// <summary>True if an Ogg file has the comment "varies": it sounds a bit different each time.</summary>
    public bool Varies { get; private init; }

    /// <summary>Returns null if the file is neither Ogg Vorbis nor 16-bit WAV.</summary>
    public static SoundData? Read(byte[] file) =>
        file.AsSpan().StartsWith("RIFF"u8) ? ReadWave(file)
        : file.AsSpan().StartsWith("OggS"u8) ? ReadOgg(file)
        : null;

    public ISoundReader Open()
    {
        if (mWaveStart > 0)
            return new WaveReader(mFile.AsMemory(mWaveStart), Channels, Frames);
        if (IsStreamed)
            return new OggReader(mFile, Frames);
        // Cached as a weak reference: stays in memory while it is being played, and afterward until memory is needed.
        if (!mSamples.TryGetTarget(out var samples))
            mSamples.SetTarget(samples = new SoundSamples(new OggReader(mFile, Frames), Channels, Frames));
        return samples.Open();
    }

    private static SoundData? ReadWave(byte[] file)
    {
        var rate = 0;
        var channels = 0;
        for (long at = 12; at + 8 <= file.Length; )
        {
            var kind = file.AsSpan((int)at, 4);
            var body = (int)at + 8;
            var size = Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(body - 4)), file.Length - body);
            if (kind.SequenceEqual("fmt "u8) && size >= 16)
            {
                if (BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(body + 14)) != 16)
                    return null;
                channels = BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(body + 2));
                rate = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(body + 4));
                if (channels is < 1 or > MaxChannels || rate is < 1 or > MaxRate)
                    return null;
            }
            else if (kind.SequenceEqual("data"u8) && channels > 0)
            {
                return new SoundData(file, rate, channels, size / 2 / channels, body);
            }
            at = body + size + (size & 1);
        }
        return null;
    }

    /// <summary>The first packet contains the sample rate and channels, and the last page the number of frames.</summary>
    private static SoundData? ReadOgg(byte[] file)
    {
        const int PageHead = 27;
        const int CountAt = 6;
        const int LongestComments = 400;
        var packet = file.Length > PageHead ? PageHead + file[PageHead - 1] : file.Length;
        if (packet + 16 > file.Length || !file.AsSpan(packet).StartsWith("\x01vorbis"u8))
            return null;
        var channels = file[packet + 11];
        var rate = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(packet + 12));
        var last = file.AsSpan().LastIndexOf("OggS"u8);
        if (last + PageHead > file.Length)
            last = file.AsSpan(0, last).LastIndexOf("OggS"u8);
        var frames = last < 0 ? 0 : BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(last + CountAt));
        return channels is < 1 or > MaxChannels || rate is < 1 or > MaxRate || frames < 0
            ? null
            : new SoundData(file, rate, channels, frames, 0)
            {
                Varies = file.AsSpan(0, Math.Min(file.Length, LongestComments)).IndexOf("varies=yes"u8) >= 0,
            };
    }
}
