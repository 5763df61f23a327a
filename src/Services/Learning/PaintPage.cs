namespace Zidaz.Services;

using System.Globalization;
using System.Text.Json;

/// <summary>A picture to paint, with a point in each region that has a color.</summary>
internal sealed record PaintPage(string Picture, List<string> Regions)
{
    /// <summary>Draws random pages for a grade.</summary>
    public static IEnumerable<PaintPage> Choose(
        Curriculum curriculum,
        string game,
        string grade,
        int count,
        Random random
    ) =>
        from row in new RandomPicker(random).Draw(curriculum.Pages(game, grade), count)
        let name = row["page"]
        select new PaintPage(
            $"{ScenePainter.Outline}:{name}",
            [
                .. curriculum
                    .Rows("outlines", "page", name)
                    .Where(row => row["point"].Length > 0)
                    .Select(row => WriteRegion(curriculum, row)),
            ]
        );

    private static string WriteRegion(Curriculum curriculum, TableRow row)
    {
        var point = row["point"]
            .Split(',')
            .Select(part => float.Parse(part, CultureInfo.InvariantCulture) * CardPainter.Scale)
            .ToArray();
        return JsonSerializer.Serialize(
            new
            {
                Pos = new[] { new { x = point[0], y = point[1] } },
                Color = curriculum.Find("colours", "colour", row["colour"])!["hex"][1..],
            }
        );
    }
}
