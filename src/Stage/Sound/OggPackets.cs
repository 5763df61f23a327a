namespace Zidaz;

using NVorbis.Contracts;

/// <summary>
/// Reads the packets of an Ogg file with a single stream, and implements seeking. NVorbis's own packet reader sometimes
/// enters an endless loop after seeking.
/// </summary>
internal sealed class OggPackets : IPacketProvider
{
    private const int PageHead = 27;

    /// <summary>Length of a full segment. A shorter one ends the packet.</summary>
    private const int LongestPart = 255;

    // The first three packets are headers, which describe the encoding.
    private const int Heads = 3;

    private readonly List<ReadOnlyMemory<byte>> mPackets = [];
    private int mNext;

    public OggPackets(ReadOnlyMemory<byte> file)
    {
        ReadOnlyMemory<byte> begun = default;
        while (file.Length > PageHead && file.Span.StartsWith("OggS"u8))
        {
            var start = Math.Min(PageHead + file.Span[PageHead - 1], file.Length);
            var end = start;
            foreach (var part in file.Span[PageHead..start])
            {
                end = Math.Min(end + part, file.Length);
                if (part == LongestPart)
                    continue;
                mPackets.Add(Join(begun, file[start..end]));
                begun = default;
                start = end;
            }
            begun = Join(begun, file[start..end]);
            file = file[end..];
        }
    }

    public bool CanSeek => true;

    public int StreamSerial => 0;

    public IPacket? GetNextPacket() => mNext < mPackets.Count ? new Packet(mPackets[mNext++]) : null;

    public IPacket? PeekNextPacket() => mNext < mPackets.Count ? new Packet(mPackets[mNext]) : null;

    /// <summary>Seeks to the packet that contains a frame. Returns the first frame of that packet.</summary>
    public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount)
    {
        var frame = 0L;
        // Decoding a packet needs the previous one, so the first doesn't produce any frames.
        for (mNext = Heads; mNext + 1 < mPackets.Count; mNext++)
        {
            var count = getPacketGranuleCount(new Packet(mPackets[mNext + 1]));
            if (frame + count > granulePos)
                break;
            frame += count;
        }
        return frame;
    }

    /// <summary>Not needed: the length is read from the last page of the file; see <see cref="SoundData"/>.</summary>
    public long GetGranuleCount() => throw new NotSupportedException();

    private static ReadOnlyMemory<byte> Join(ReadOnlyMemory<byte> begun, ReadOnlyMemory<byte> rest) =>
        begun.IsEmpty ? rest : (byte[])[.. begun.Span, .. rest.Span];

    private sealed class Packet(ReadOnlyMemory<byte> data) : NVorbis.DataPacket
    {
        private int mAt;

        protected override int TotalBits => data.Length * 8;

        public override void Reset()
        {
            base.Reset();
            mAt = 0;
        }

        protected override int ReadNextByte() => mAt < data.Length ? data.Span[mAt++] : -1;
    }
}
