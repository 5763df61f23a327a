namespace DEZidaz.Pet;

/// <summary>The way of a pet on foot to a goal that may move: round whatever stands there, from corner to corner.</summary>
internal sealed class Footpath
{
    /// <summary>Metres that the goal may move before another way is looked for.</summary>
    private const float Tolerance = .5f;

    /// <summary>Metres from a corner at which it turns to the next one.</summary>
    private const float Near = .05f;

    private readonly DetourFinder mDetours = new();
    private readonly List<Vector3> mCorners = [];
    private Vector3 mGoal;

    /// <summary>The walker was moved by somebody else.</summary>
    public void Forget() => mCorners.Clear();

    /// <summary>Where it has to go first.</summary>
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
        // At the end it follows a goal that moves a little.
        return mCorners.Count <= 1 ? goal : mCorners[0];
    }
}
