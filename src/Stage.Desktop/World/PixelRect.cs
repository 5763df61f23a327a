namespace Zidaz.Desktop;

/// <summary>Rectangle of a texture or image, in pixels.</summary>
internal readonly record struct PixelRect(int Left, int Low, int Right, int High)
{
    public int Area => (Right - Left) * (High - Low);

    public bool Touches(PixelRect other) =>
        Left < other.Right && Right > other.Left && Low < other.High && High > other.Low;

    /// <summary>Adds a rectangle to a list of rectangles that don't overlap. Those that it touches are merged with it.</summary>
    public static void AddMerged(List<PixelRect> patches, PixelRect added)
    {
        if (added.Left >= added.Right || added.Low >= added.High)
            return;
        for (var i = patches.Count - 1; i >= 0; i--)
        {
            var p = patches[i];
            if (!p.Touches(added))
                continue;
            added = new PixelRect(
                Math.Min(p.Left, added.Left),
                Math.Min(p.Low, added.Low),
                Math.Max(p.Right, added.Right),
                Math.Max(p.High, added.High)
            );
            patches.RemoveAt(i);
            i = patches.Count;
        }
        patches.Add(added);
    }
}
