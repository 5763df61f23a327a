namespace Zidaz.Tests;

using System.Diagnostics;
using SkiaSharp;

/// <summary>
/// Benchmark of video playback. Run by hand: dotnet test tests/Stage -c Release --filter FilmSpeedTests. The target is
/// less than half a core for 1280x720 at 25 frames per second.
/// </summary>
[Explicit]
public class FilmSpeedTests
{
    [Test]
    public void PicturesAreUnpackedInTime()
    {
        Stage.Reset();
        Chance.Seed(1);
        var player = new SceneObject("Film").Add<FilmPlayer>();
        player.Film = Film.Decode("a.film", SmallFilm.Make(50, 1280, 720, Paint));
        player.Play();
        Stage.Tick();
        var buffer = Array.Empty<Color32>();
        var process = Process.GetCurrentProcess();
        var start = process.TotalProcessorTime;
        var garbage = GC.GetTotalAllocatedBytes();
        for (var i = 0; i < 280; i++)
        {
            Stage.Tick();
            player.Picture.CopyTo(ref buffer);
        }
        process.Refresh();
        var pictures = 280 / 6f;
        TestContext.Out.WriteLine(
            $"{(process.TotalProcessorTime - start).TotalMilliseconds / pictures:0.0} ms and {(GC.GetTotalAllocatedBytes() - garbage) / pictures / 1024:0} KB of garbage a picture"
        );
    }

    /// <summary>Paints a frame with as much detail as a typical scene of the game.</summary>
    private static void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < 300; i++)
        {
            paint.Color = new SKColor(
                (byte)Chance.Range(0, 255),
                (byte)Chance.Range(0, 255),
                (byte)Chance.Range(0, 255)
            );
            canvas.DrawCircle(Chance.Range(0, 1280), Chance.Range(0, 720), Chance.Range(5, 60), paint);
        }
    }
}
