namespace Zidaz.Services;

using System.Text;
using NVorbis;

/// <summary>The pictures and voices of lessons, by name: files of the content, or cards that are drawn when somebody asks for them.</summary>
internal sealed class LessonMedia(HomeServerOptions options)
{
    public const string Place = "/contentdata";

    private const string PictureEnding = ".png";

    /// <summary>How a letter is written.</summary>
    private const string StrokesEnding = ".strokes.txt";

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(options));

    private CardPainter Painter => field ??= new CardPainter(mCurriculum, ReadFile);

    /// <summary>The address of a thing's picture, below the content location.</summary>
    public static string PictureOf(string thing) => Uri.EscapeDataString(thing) + PictureEnding;

    public static string SoundOf(string voice) => voice + ".ogg";

    /// <summary>Null if there is no such thing.</summary>
    public async Task<byte[]?> Find(string name)
    {
        name = Uri.UnescapeDataString(name);
        if (ReadFile(name) is { } file)
            return file;
        if (name.EndsWith(StrokesEnding, StringComparison.Ordinal))
            return Encoding.UTF8.GetBytes(
                string.Join(
                    '\n',
                    new Strokes(mCurriculum).Of(name[..^StrokesEnding.Length], Strokes.Coarse).Select(Strokes.Write)
                )
            );
        return name.EndsWith(PictureEnding, StringComparison.Ordinal)
            ? await Task.Run(() => Painter.Paint(name[..^PictureEnding.Length]))
            : null;
    }

    public bool HasSound(string voice) => File.Exists(PathOf(SoundOf(voice)));

    /// <summary>How long a voice speaks.</summary>
    public float SecondsOf(string voice)
    {
        if (ReadFile(SoundOf(voice)) is not { } file)
            return 1;
        using var reader = new VorbisReader(new MemoryStream(file), true);
        return (float)reader.TotalTime.TotalSeconds;
    }

    private byte[]? ReadFile(string name) =>
        name == Path.GetFileName(name) && File.Exists(PathOf(name)) ? File.ReadAllBytes(PathOf(name)) : null;

    private string PathOf(string name) => Path.Combine(options.ContentFolder, Place[1..], name);
}
