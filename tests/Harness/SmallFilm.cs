namespace Zidaz.Tests;

using SkiaSharp;

/// <summary>Test helper that creates small film files.</summary>
internal static class SmallFilm
{
    /// <summary>Returns a film of ten frames a second, each brighter than the one before, without sound.</summary>
    internal static byte[] Make(int count = 10, int width = 32, int height = 16, Action<SKCanvas>? paint = null)
    {
        var pictures = Enumerable
            .Range(0, count)
            .Select(i =>
            {
                using var bitmap = new SKBitmap(width, height);
                bitmap.Erase(new SKColor((byte)(i * 25), 0, 0));
                using var canvas = new SKCanvas(bitmap);
                paint?.Invoke(canvas);
                return bitmap.Encode(SKEncodedImageFormat.Jpeg, 90).ToArray();
            })
            .ToList();
        var file = new MemoryStream();
        var writer = new BinaryWriter(file);
        writer.Write("FILM"u8);
        writer.Write((ushort)width);
        writer.Write((ushort)height);
        writer.Write(10f);
        writer.Write(count);
        var place = 16 + 4 * (count + 1);
        writer.Write(place);
        foreach (var picture in pictures)
            writer.Write(place += picture.Length);
        foreach (var picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }
}
