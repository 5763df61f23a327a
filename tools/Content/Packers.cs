namespace Zidaz.Content;

using NVorbis;
using Svg.Skia;

/// <summary>
/// How files are turned into what the stage reads fast. A new kind of file needs a line here and one in the stage's readers.
/// Whoever changes what a packer writes raises its number, so that old results aren't used again.
/// </summary>
internal static class Packers
{
    public static readonly Dictionary<string, (int Version, Func<byte[], byte[]> Pack)> ByEnding = new()
    {
        [".glb"] = ((int)ModelFile.Mark, PackModel),
        [".svg"] = (2, PackVector),
        [".png"] = (1, Checked(bytes => Texture.Decode("", bytes))),
        [".jpg"] = (1, Checked(bytes => Texture.Decode("", bytes))),
        [".ogg"] = (2, CheckSound),
        [".film"] = (1, Checked(bytes => Film.Decode("", bytes))),
        [".wav"] = (1, Checked(bytes => SoundClip.Decode("", bytes))),
    };

    private static byte[] PackModel(byte[] file)
    {
        var packed = new MemoryStream();
        ModelPacker.Pack(new MemoryStream(file)).Write(packed);
        return packed.ToArray();
    }

    /// <summary>Recorded drawing commands load some hundred times faster than the text.</summary>
    private static byte[] PackVector(byte[] file)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(new MemoryStream(file)) ?? throw new FormatException("it holds no picture");
        return picture.Serialize().ToArray();
    }

    /// <summary>Reads it to its end, which the game does only when it plays.</summary>
    private static byte[] CheckSound(byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file), true);
        var block = new float[1 << 16];
        while (reader.ReadSamples(block) > 0) { }
        return file;
    }

    /// <summary>Stays as it is, once it was seen to be readable.</summary>
    private static Func<byte[], byte[]> Checked(Func<byte[], Asset?> decode) =>
        file => decode(file) != null ? file : throw new FormatException("it can't be read");
}
