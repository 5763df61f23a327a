namespace Zidaz.Services;

using System.Text;

/// <summary>Provides the pictures and voice clips of lessons by name: from content files, or as cards that are drawn on request.</summary>
internal sealed class LessonMedia(HomeServerOptions options)
{
    public const string UrlPath = "/contentdata";

    private const string PictureExtension = ".png";

    /// <summary>File extension for the strokes of a letter.</summary>
    private const string StrokesExtension = ".strokes.txt";

    private readonly Curriculum mCurriculum = new(Curriculum.FolderOf(options));

    private CardPainter Painter => field ??= new CardPainter(mCurriculum, ReadFile);

    /// <summary>URL of a thing's picture, relative to the content location.</summary>
    public static string PictureOf(string thing) => Uri.EscapeDataString(thing) + PictureExtension;

    public static string SoundOf(string voice) => voice + ".ogg";

    /// <summary>Returns the content of a file, or null if there is none.</summary>
    public async Task<byte[]?> Find(string name)
    {
        name = Uri.UnescapeDataString(name);
        if (ReadFile(name) is { } file)
            return file;
        if (name.EndsWith(StrokesExtension, StringComparison.Ordinal))
            return Encoding.UTF8.GetBytes(
                string.Join(
                    '\n',
                    new Strokes(mCurriculum)
                        .Of(name[..^StrokesExtension.Length], Strokes.TracingStep)
                        .Select(Strokes.Write)
                )
            );
        return name.EndsWith(PictureExtension, StringComparison.Ordinal)
            ? await Task.Run(() => Painter.Paint(name[..^PictureExtension.Length]))
            : null;
    }

    public bool HasSound(string voice) => File.Exists(PathOf(SoundOf(voice)));

    /// <summary>Length of a voice clip.</summary>
    public float SecondsOf(string voice) =>
        ReadFile(SoundOf(voice)) is { } file && SoundClip.Decode(voice, file) is { } clip ? clip.Length : 1;

    private byte[]? ReadFile(string name) =>
        name == Path.GetFileName(name) && File.Exists(PathOf(name)) ? File.ReadAllBytes(PathOf(name)) : null;

    private string PathOf(string name) => Path.Combine(options.ContentFolder, UrlPath[1..], name);
}
