namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Content;
using SkiaSharp;
using Zidaz.Desktop;

/// <summary>Draws contact sheets with the first question of each game, so that broken texts and wrong sets are seen at a glance.</summary>
public static class LessonSheets
{
    private const int Columns = 4;
    private const int Rows = 6;
    private const int Width = 480;
    private const int Height = 270;

    /// <summary>Longest wait for the tutorial to end, in seconds.</summary>
    private const float Longest = 25;

    // Wait until all parts of a question are in place, in seconds.
    private const float Settling = 5;

    /// <param name="games">Names of the games; all games if empty.</param>
    /// <returns>The paths of the saved sheets.</returns>
    public static IEnumerable<string> Draw(Grade grade, string[] games)
    {
        using var window = new DesktopWindow(new WindowOptions { IsOffscreen = true, Size = (1280, 720) });
        Stage.Headless = true;
        using var game = HeadlessGame.Start("MainMenuZVQ", grade: grade);
        var nodes = LessonPlayer
            .FindLands(game)
            .SelectMany(land => land.All())
            .Where(node => node.GameName != null && (games.Length == 0 || games.Contains(node.GameName)));
        foreach (var kind in nodes.DistinctBy(NameOf).GroupBy(node => node.GameName!).ToArray())
        foreach (var (page, some) in kind.Chunk(Columns * Rows).Index())
            yield return Draw(game, some, $"{kind.Key}-{grade}{(page == 0 ? "" : $"-{page + 1}")}");
    }

    private static string NameOf(UserProductMap node) => $"{node.Skill![0].Id}-{node.GameName}";

    private static string Draw(HeadlessGame game, UserProductMap[] nodes, string name)
    {
        using var sheet = new SKBitmap(Width * Columns, Height * ((nodes.Length + Columns - 1) / Columns));
        using (var canvas = new SKCanvas(sheet))
        using (var font = new SKFont(SKTypeface.Default, 16))
        using (var ink = new SKPaint { Color = SKColors.Black })
        using (var paper = new SKPaint { Color = SKColors.White })
        {
            foreach (var (index, node) in nodes.Index())
            {
                LessonPlayer.OpenGame(game, node);
                game.Run(Settling);
                for (var end = Clock.Game + Longest; Clock.Game < end && Stage.FindFirst<TutorialManager>() != null; )
                    game.Run(.5f);
                using var picture = SKBitmap.Decode(Screen.Capture().EncodePng());
                var place = SKRect.Create(index % Columns * Width, index / Columns * Height, Width, Height);
                canvas.DrawBitmap(picture, place, SKSamplingOptions.Default);
                canvas.DrawRect(
                    SKRect.Create(place.Left, place.Bottom - 20, font.MeasureText(NameOf(node)) + 8, 20),
                    paper
                );
                canvas.DrawText(NameOf(node), place.Left + 4, place.Bottom - 5, SKTextAlign.Left, font, ink);
            }
        }
        var file = Path.Combine(
            Directory.CreateDirectory(Path.Combine(ContentFolder.FindProject()!, "artifacts/sheets")).FullName,
            name + ".jpg"
        );
        using var data = sheet.Encode(SKEncodedImageFormat.Jpeg, 85);
        File.WriteAllBytes(file, data.ToArray());
        return file;
    }
}
