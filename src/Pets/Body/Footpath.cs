namespace DEZidaz.Pet;

/// <summary>Path of a walking pet around obstacles, to a goal that may move.</summary>
internal sealed class Footpath
{
    /// <summary>Distance in meters that the goal may move before the path is recalculated.</summary>
    private const float Tolerance = .5f;

    /// <summary>Distance in meters at which a waypoint counts as reached.</summary>
    private const float Near = .05f;

    private readonly DetourFinder mDetours = new();
    private readonly List<Vector3> mCorners = [];
    private Vector3 mGoal;

    /// <summary>Discards the path, because something else has moved the pet.</summary>
    public void Forget() => mCorners.Clear();

    /// <summary>Returns the next waypoint.</summary>
    public Vector3 FindNext(SceneObject walker, float radius, float height, Vector3 goal)
    {
        var place = walker.Transform.Position;
        if (mCorners.Count == 0 || Vector3.DistanceSquared(goal, mGoal) > Tolerance * Tolerance)
        {
            mCorners.Clear();
            mCorners.AddRange(mDetours.Find(walker, radius, height, place, goal, 0));
            mCorners.RemoveAt(0);
            mGoal = goal;
        }
        while (mCorners.Count > 1 && Vector3.Distance(mCorners[0] with { Y = 0 }, place with { Y = 0 }) < Near)
            mCorners.RemoveAt(0);
        // On the last leg, head for the goal itself, which may have moved a little.
        return mCorners.Count <= 1 ? goal : mCorners[0];
    }
}
