namespace Zidaz;

using NVorbis;

/// <summary>Streaming decoder for Ogg Vorbis.</summary>
internal sealed class OggReader(byte[] file, long frames) : ISoundReader
{
    private readonly StreamDecoder mDecoder = new(new OggPackets(file));
    private long mAt;

    public int Read(Span<float> block)
    {
        // The last packet may contain more frames than the sound has.
        var wanted = (int)Math.Min(block.Length / mDecoder.Channels, frames - mAt);
        var count = wanted <= 0 ? 0 : mDecoder.Read(block, 0, wanted * mDecoder.Channels) / mDecoder.Channels;
        mAt += count;
        return count;
    }

    public void Seek(long frame)
    {
        mAt = Math.Clamp(frame, 0, frames);
        if (mAt < frames)
            mDecoder.SeekTo(mAt);
    }

    public void Dispose() => mDecoder.Dispose();
}
