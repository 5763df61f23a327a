namespace Zidaz.Content;

using NVorbis;
using Svg.Skia;

/// <summary>
/// Converters from source files to formats that the engine loads fast. A new file type needs an entry here, and one in the engine's asset
/// readers. Increase a packer's version whenever its output changes, so that cached results aren't reused.
/// </summary>
internal static class Packers
{
    public static readonly Dictionary<string, (int Version, Func<byte[], byte[]> Pack)> ByEnding = new()
    {
        [".glb"] = ((int)ModelFile.MagicNumber, PackModel),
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

    /// <summary>Converts SVG to recorded drawing commands, which load some hundred times faster.</summary>
    private static byte[] PackVector(byte[] file)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(new MemoryStream(file)) ?? throw new FormatException("it holds no picture");
        return picture.Serialize().ToArray();
    }

    /// <summary>Decodes the whole file to find errors, which the game would only notice during playback.</summary>
    private static byte[] CheckSound(byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file), true);
        var block = new float[1 << 16];
        while (reader.ReadSamples(block) > 0) { }
        return file;
    }

    /// <summary>Returns a packer that checks whether a file can be decoded, and keeps it unchanged.</summary>
    private static Func<byte[], byte[]> Checked(Func<byte[], Asset?> decode) =>
        file => decode(file) != null ? file : throw new FormatException("it can't be read");
}
