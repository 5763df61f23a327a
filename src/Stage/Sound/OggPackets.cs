namespace Zidaz;

using NVorbis.Contracts;

/// <summary>
/// The packets of an Ogg file with one sound, and the way to each of its frames. After a jump by its own means NVorbis sometimes
/// unpacks for ever.
/// </summary>
internal sealed class OggPackets : IPacketProvider
{
    private const int PageHead = 27;

    /// <summary>A packet ends with the first part that is shorter.</summary>
    private const int LongestPart = 255;

    // They tell how the sound is packed.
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

    /// <summary>Gives the frame with which the packet begins that holds the wanted one.</summary>
    public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount)
    {
        var frame = 0L;
        // Each packet needs the one before, so the first has no frames of its own.
        for (mNext = Heads; mNext + 1 < mPackets.Count; mNext++)
        {
            var count = getPacketGranuleCount(new Packet(mPackets[mNext + 1]));
            if (frame + count > granulePos)
                break;
            frame += count;
        }
        return frame;
    }

    /// <summary>The file's last page tells it; see <see cref="SoundData"/>.</summary>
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
