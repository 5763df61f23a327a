namespace Zidaz.Services;

using System.Globalization;
using SkiaSharp;

/// <summary>A picture in the night sky, and where its stars lie round it on a page of 800 × 600: fewer or more, by how many there are.</summary>
internal sealed class StarPage
{
    /// <summary>As many stars as a row may have.</summary>
    public const int Most = 10;

    private const int MostInSet = 8;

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

    /// <summary>About equal; a star alone can't be joined.</summary>
    public static int[] Divide(int count)
    {
        var sets = (count + MostInSet - 1) / MostInSet;
        return [.. Enumerable.Range(0, sets).Select(set => (count + set) / sets)];
    }

    public bool Holds(int count) => Array.Exists(mOutlines, outline => outline.Length >= Spots(count));

    /// <summary>Spread round the picture. Each later set begins where the one before has ended, so that one line goes all the way.</summary>
    public SKPoint[] Place(int count)
    {
        var spots = Spots(count);
        var places = new List<SKPoint>();
        var next = 0;
        var outline = mOutlines.First(outline => outline.Length >= spots);
        foreach (var set in Divide(count))
        {
            next = Math.Max(next - 1, 0);
            for (var i = 0; i < set; i++)
                places.Add(outline[next++ * outline.Length / spots]);
        }
        return [.. places];
    }

    private static int Spots(int count) => count - Divide(count).Length + 1;

    private static SKPoint ReadPoint(string place) =>
        place.Split(',') is [var x, var y]
            ? new SKPoint(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture))
            : throw new FormatException($"no place: {place}");
}
