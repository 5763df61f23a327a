namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>A picture in the night sky, and the positions of a varying number of stars around it, on a page of 800 × 600.</summary>
internal sealed class StarPage
{
    private const int MaxInSet = 8;

    private static readonly string[] Columns = ["6", "8", "12"];

    private readonly SKPoint[][] mOutlines;

    private StarPage(TableRow row)
    {
        Word = row["word"];
        mOutlines = [.. Columns.Select(column => row[column].Split(' ').Select(ReadPoint).ToArray())];
    }

    public string Word { get; }

    public static IEnumerable<StarPage> Read(Curriculum curriculum) =>
        curriculum.Table("stars").Select(row => new StarPage(row));

    /// <summary>Splits the stars into sets of about equal size. None has a single star, which couldn't be joined.</summary>
    public static int[] SplitIntoSets(int count)
    {
        var sets = (count + MaxInSet - 1) / MaxInSet;
        return [.. Enumerable.Range(0, sets).Select(set => (count + set) / sets)];
    }

    public bool HasRoomFor(int count) => Array.Exists(mOutlines, outline => outline.Length >= PositionCount(count));

    /// <summary>Spreads the stars around the picture. Each set starts where the one before ends, so that one line joins all.</summary>
    public SKPoint[] PlaceStars(int count)
    {
        var spots = PositionCount(count);
        var places = new List<SKPoint>();
        var next = 0;
        var outline = mOutlines.First(outline => outline.Length >= spots);
        foreach (var set in SplitIntoSets(count))
        {
            next = Math.Max(next - 1, 0);
            for (var i = 0; i < set; i++)
                places.Add(outline[next++ * outline.Length / spots]);
        }
        return [.. places];
    }

    private static int PositionCount(int count) => count - SplitIntoSets(count).Length + 1;

    private static SKPoint ReadPoint(string place) =>
        place.Split(',') is [var x, var y]
            ? new SKPoint(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
            : throw new FormatException($"no place: {place}");
}
