namespace Zidaz.Services;

using NVorbis;

/// <summary>The pictures and voices of lessons, by name: files of the content, or cards that are drawn when somebody asks for them.</summary>
internal sealed class LessonMedia(HomeServerOptions options)
{
    public const string Place = "/contentdata";

    private const string PictureEnding = ".png";

    private CardPainter Painter => field ??= new CardPainter(new Curriculum(Curriculum.FolderOf(options)), ReadFile);

    /// <summary>The address of a thing's picture, below the content location.</summary>
    public static string PictureOf(string thing) => Uri.EscapeDataString(thing) + PictureEnding;

    public static string SoundOf(string voice) => voice + ".ogg";

    /// <summary>Null if there is no such thing.</summary>
    public async Task<byte[]?> Find(string name)
    {
        name = Uri.UnescapeDataString(name);
        if (ReadFile(name) is { } file) return file;
        return name.EndsWith(PictureEnding, StringComparison.Ordinal) ? await Task.Run(() => Painter.Paint(name[..^PictureEnding.Length])) : null;
    }

    public bool HasSound(string voice) => File.Exists(PathOf(SoundOf(voice)));

    /// <summary>How long a voice speaks.</summary>
    public float SecondsOf(string voice)
    {
        if (ReadFile(SoundOf(voice)) is not { } file) return 1;
        using var reader = new VorbisReader(new MemoryStream(file), true);
        return (float)reader.TotalTime.TotalSeconds;
    }

    private byte[]? ReadFile(string name) => name == Path.GetFileName(name) && File.Exists(PathOf(name)) ? File.ReadAllBytes(PathOf(name)) : null;

    private string PathOf(string name) => Path.Combine(options.ContentFolder, Place[1..], name);
}
