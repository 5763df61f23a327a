namespace Zidaz.Desktop;

using SkiaSharp;

/// <summary>Records a film of the game: frame by frame in game time, with a sound track from a file.</summary>
internal sealed class FilmRecorder(WindowOptions options)
{
    private const int Quality = 76;

    private readonly List<byte[]> mFrames = [];
    private (int Width, int Height) mSize;

    private int Count => (int)MathF.Round(options.Length * options.Rate);

    /// <summary>True if the next frame of the film must be recorded in this tick.</summary>
    public bool IsFrameDue(int tick) =>
        mFrames.Count < Count && tick >= (options.After + mFrames.Count / options.Rate) * Clock.Rate;

    public void AddFrame(Texture picture)
    {
        using var data = picture.Image.Encode(SKEncodedImageFormat.Jpeg, Quality);
        mFrames.Add(data.ToArray());
        mSize = (picture.Width, picture.Height);
        StageObject.Destroy(picture);
        if (mFrames.Count < Count)
            return;
        Save();
        Stage.Quit();
    }

    /// <summary>Writes the file in the format described in <see cref="Film"/>.</summary>
    private void Save()
    {
        using var writer = new BinaryWriter(File.Create(options.Film!));
        writer.Write("FILM"u8);
        writer.Write((ushort)mSize.Width);
        writer.Write((ushort)mSize.Height);
        writer.Write(options.Rate);
        writer.Write(mFrames.Count);
        var place = (int)writer.BaseStream.Position + 4 * (mFrames.Count + 1);
        writer.Write(place);
        foreach (var picture in mFrames)
            writer.Write(place += picture.Length);
        foreach (var picture in mFrames)
            writer.Write(picture);
        if (options.Track != null)
            writer.Write(File.ReadAllBytes(options.Track));
        Log.Info($"{options.Film}: {mFrames.Count} pictures, {writer.BaseStream.Position / 1024} KB");
    }
}
