namespace Zidaz;

using System.Buffers.Binary;

/// <summary>
/// Video file, as created by workshop/film. Format (little-endian): "FILM", width and height (16 bits each), frame rate
/// (32-bit float), number of frames, the offset of each frame and of the end (32 bits each), the frames as JPEG images,
/// and the sound as Ogg Vorbis.
/// </summary>
public sealed class Film : Asset
{
    private const int Head = 16;
    private const int Longest = 1_000_000;

    private readonly byte[] mFile = [];

    public Film() { }

    private Film(byte[] file) => mFile = file;

    public int Width { get; private init; }

    public int Height { get; private init; }

    /// <summary>Frame rate: frames per second.</summary>
    public float Rate { get; private init; } = 25;

    /// <summary>Number of frames.</summary>
    public int Count { get; private init; }

    /// <summary>Length in seconds.</summary>
    public float Length => Count / Rate;

    public SoundClip? Sound { get; private init; }

    /// <summary>Reads a film. Logs an error and returns null if the file is invalid.</summary>
    public static Film? Decode(string name, byte[] file)
    {
        if (TryRead(name, file) is { } film)
            return film;
        Log.Error($"{name} isn't a film.");
        return null;
    }

    /// <summary>Returns a frame as a JPEG image.</summary>
    internal ReadOnlySpan<byte> this[int index] => mFile.AsSpan(Place(mFile, index)..Place(mFile, index + 1));

    private static Film? TryRead(string name, byte[] file)
    {
        if (file.Length < Head + 4 || !file.AsSpan().StartsWith("FILM"u8))
            return null;
        var rate = BinaryPrimitives.ReadSingleLittleEndian(file.AsSpan(8));
        var count = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(12));
        if (rate is not (> 0 and <= 240) || count is < 1 or > Longest || file.Length < Head + 4 * (count + 1))
            return null;
        var last = Head + 4 * (count + 1);
        for (var i = 0; i <= count; i++)
        {
            var place = Place(file, i);
            if (place < last || place > file.Length)
                return null;
            last = place;
        }
        return new Film(file)
        {
            Name = Path.GetFileNameWithoutExtension(name),
            Width = BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(4)),
            Height = BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(6)),
            Rate = rate,
            Count = count,
            Sound = last < file.Length ? SoundClip.Decode(name, file[last..]) : null,
        };
    }

    private static int Place(byte[] file, int index) =>
        BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(Head + 4 * index));
}
