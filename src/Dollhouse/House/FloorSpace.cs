namespace DEZidaz;

/// <summary>Layout solver for furniture of any width between the side walls of a room.</summary>
public static class FloorSpace
{
    /// <summary>Overlap that neighbors may have, like a chair and its table, in meters.</summary>
    private const float Squeeze = .12f;

    /// <returns>The nearest free position, or null if neighbors would have to move.</returns>
    /// <param name="place">Desired position of the furniture's middle.</param>
    /// <param name="half">Half the furniture's width.</param>
    /// <param name="reach">Distance from the middle of the room to the side walls.</param>
    public static float? Find(float place, float half, float reach, IReadOnlyList<(float Min, float Max)> others)
    {
        var most = Math.Max(reach - half, 0);
        var wanted = Math.Clamp(place, -most, most);
        return others
            .SelectMany(other => new[] { other.Min - half, other.Max + half })
            .Append(wanted)
            .Where(x =>
                Math.Abs(x) <= most + .001f
                && others.All(other => x + half <= other.Min + Squeeze || x - half >= other.Max - Squeeze)
            )
            .Select(x => (float?)x)
            .MinBy(x => Math.Abs(x!.Value - wanted));
    }

    /// <summary>Returns new positions for all furniture, in the same order from wall to wall, or null if it doesn't fit.</summary>
    /// <param name="things">Middle and half the width of each piece.</param>
    public static float[]? Arrange(IReadOnlyList<(float Middle, float Half)> things, float reach)
    {
        var order = Enumerable.Range(0, things.Count).OrderBy(i => things[i].Middle).ToArray();
        var places = new float[things.Count];
        var free = -reach;
        foreach (var i in order)
        {
            places[i] = Math.Max(things[i].Middle, free + things[i].Half);
            free = places[i] + things[i].Half - Squeeze;
        }
        free = reach;
        foreach (var i in order.Reverse())
        {
            places[i] = Math.Min(places[i], free - things[i].Half);
            free = places[i] - things[i].Half + Squeeze;
        }
        return free - Squeeze >= -reach - .001f ? places : null;
    }
}
