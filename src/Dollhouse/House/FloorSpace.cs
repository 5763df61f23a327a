namespace DEZidaz;

/// <summary>Finds room for furniture of any width between the walls and its neighbours.</summary>
public static class FloorSpace
{
    /// <summary>Neighbours may touch a little, as chairs and tables do.</summary>
    private const float Squeeze = .12f;

    /// <returns>Null if all of them would have to move.</returns>
    /// <param name="place">Where its middle is wanted.</param>
    /// <param name="half">Of its width.</param>
    /// <param name="reach">From the middle of the room to its walls.</param>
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

    /// <summary>New middles for all of them, in the same order from wall to wall; null if they are too wide together.</summary>
    /// <param name="things">Their middles, and half their widths.</param>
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
