namespace Zidaz;

using NVorbis;

/// <summary>Unpacks Ogg Vorbis while it plays.</summary>
internal sealed class OggReader(byte[] file, long frames) : ISoundReader
{
    private readonly VorbisReader mReader = new(new MemoryStream(file), closeOnDispose: true);
    private long mAt;

    public int Read(Span<float> block)
    {
        // The last packet may hold more than belongs to the sound.
        var wanted = (int)Math.Min(block.Length / mReader.Channels, frames - mAt);
        var count = wanted <= 0 ? 0 : mReader.ReadSamples(block[..(wanted * mReader.Channels)]) / mReader.Channels;
        mAt += count;
        return count;
    }

    public void Seek(long frame)
    {
        mAt = Math.Clamp(frame, 0, frames);
        if (mAt < frames)
            mReader.SeekTo(mAt);
    }

    public void Dispose() => mReader.Dispose();
}
