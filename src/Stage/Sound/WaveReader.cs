/*
 * Streams 16-bit samples from memory as floats: Read converts the next frames into the block and
 * moves the position that Seek can set.
 */
namespace Zidaz;

using System.Runtime.InteropServices;

/// <summary>Reads uncompressed 16-bit samples.</summary>
internal sealed class WaveReader(ReadOnlyMemory<byte> samples, int channels, long frames) : ISoundReader
{
    private long mAt;

    public int Read(Span<float> block)
    {
        // For two channels, a block of 512 floats takes 256 frames at most.
        var count = (int)Math.Min(block.Length / channels, frames - mAt);
        var source = MemoryMarshal.Cast<byte, short>(samples.Span).Slice((int)(mAt * channels), count * channels);
        for (var i = 0; i < source.Length; i++)
            block[i] = source[i] / (float)short.MaxValue;
        mAt += count;
        return count;
    }

    public void Seek(long frame) => mAt = Math.Clamp(frame, 0, frames);

    public void Dispose() { }
}
