namespace ZVQMiniGames.Puzzle;

/// <summary>Left and right of the picture there is straw, in which the pieces lie without covering each other, a button or the egg.</summary>
public static class Straw
{
    /// <summary>From the middle of the screen.</summary>
    private static readonly Rect[] Strips = [new(-560, -300, 200, 555), new(345, -130, 170, 415)];

    /// <summary>A place for each piece: every time another one.</summary>
    public static Vector2[] Strew(IReadOnlyList<Vector2> sizes)
    {
        var places = new Vector2[sizes.Count];
        var left = Strips.Select(strip => strip.Height).ToArray();
        var heaps = Strips.Select(_ => new List<int>()).ToArray();
        // The large ones first, where most room is left.
        foreach (var piece in Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Y))
        {
            var strip = Array.IndexOf(left, left.Max());
            left[strip] -= sizes[piece].Y;
            heaps[strip].Add(piece);
        }
        for (var i = 0; i < Strips.Length; i++)
        {
            Utilities.Shuffle(heaps[i]);
            // Beside the buttons at the lower left and the upper right is only room for the narrowest.
            var narrowest = heaps[i].MinBy(piece => sizes[piece].X);
            heaps[i].Remove(narrowest);
            heaps[i].Insert(i == 0 ? heaps[i].Count : 0, narrowest);
            var gap = left[i] / heaps[i].Count;
            var top = Strips[i].Top;
            foreach (var piece in heaps[i])
            {
                places[piece] = new Vector2(Strips[i].Center.X, top - (gap + sizes[piece].Y) / 2);
                top -= gap + sizes[piece].Y;
            }
        }
        return places;
    }
}
