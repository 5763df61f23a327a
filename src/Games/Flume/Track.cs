namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>A way that grows at its end while somebody is on it.</summary>
public sealed class Track
{
    private readonly List<(Vector3 Point, float Distance)> mPoints = [];

    public float pLength => mPoints.Count == 0 ? 0 : mPoints[^1].Distance;

    public void Add(params IEnumerable<Vector3> points)
    {
        foreach (var point in points) mPoints.Add((point, mPoints.Count == 0 ? 0 : pLength + Vector3.Distance(mPoints[^1].Point, point)));
    }

    /// <summary>So far from the beginning, also before it and behind the end.</summary>
    public Vector3 At(float distance)
    {
        var next = Math.Clamp(mPoints.FindIndex(one => one.Distance >= distance) is >= 0 and var found ? found : mPoints.Count - 1, 1, mPoints.Count - 1);
        var (a, b) = (mPoints[next - 1], mPoints[next]);
        return a.Point + Vector3.Normalize(b.Point - a.Point) * (distance - a.Distance);
    }

    /// <summary>Round bends it turns little by little.</summary>
    public Vector3 DirectionAt(float distance) => At(distance + .2f) - At(distance - .2f);
}
