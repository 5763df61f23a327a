namespace DEZidaz;

/// <summary>Finds room for furniture of any width between the walls and its neighbours.</summary>
public static class FloorSpace
{
    /// <summary>Neighbours may touch a little, as chairs and tables do.</summary>
    private const float Squeeze = .12f;

    /// <param name="place">Where its middle is wanted.</param>
    /// <param name="half">Of its width.</param>
    /// <param name="reach">From the middle of the room to its walls.</param>
    public static float Find(float place, float half, float reach, IReadOnlyList<(float Min, float Max)> others)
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
            .DefaultIfEmpty(wanted)
            .MinBy(x => Math.Abs(x - wanted));
    }
}
