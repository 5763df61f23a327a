namespace ZVQMiniGames.Puzzle;

/// <summary>
/// Places the loose pieces in the straw to the left and right of the picture, where they cover neither each other nor a button or the egg.
/// </summary>
public static class Straw
{
    /// <summary>Areas of straw, relative to the center of the screen.</summary>
    private static readonly Rect[] Strips = [new(-560, -300, 200, 555), new(345, -130, 170, 415)];

    /// <summary>Returns a random place for each piece.</summary>
    public static Vector2[] Strew(IReadOnlyList<Vector2> sizes)
    {
        var places = new Vector2[sizes.Count];
        var left = Strips.Select(strip => strip.Height).ToArray();
        var heaps = Strips.Select(_ => new List<int>()).ToArray();
        // Greedy: the largest pieces come first, each where most room is left.
        foreach (var piece in Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Y))
        {
            var strip = Array.IndexOf(left, left.Max());
            left[strip] -= sizes[piece].Y;
            heaps[strip].Add(piece);
        }
        for (var i = 0; i < Strips.Length; i++)
        {
            Utilities.Shuffle(heaps[i]);
            // Next to the buttons, at the lower left and the upper right, there is only room for the narrowest piece.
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
