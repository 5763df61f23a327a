namespace DEZidaz.AI;

/// <summary>
/// Utility function: scores how desirable the behavior on its object is. With several on one object, the highest score
/// counts.
/// </summary>
public class AIEvaluator : Component
{
    public float _Priority = 1;

    private AIEvaluator[]? mChildEvaluators;

    public static float Dist2D(Vector3 inA, Vector3 inB) => Flat(inB - inA).Length();

    public static float Dist2D(Transform? inA, Transform? inB) =>
        inA == null || inB == null ? 0 : Dist2D(inA.Position, inB.Position);

    public static float Distance(Transform? inA, Transform? inB) =>
        inA == null || inB == null ? 0 : Vector3.Distance(inA.Position, inB.Position);

    public void CheckForChildEvaluators() => mChildEvaluators = [.. Owner.GetAll<AIEvaluator>()];

    /// <param name="inIsActive">True if the behavior is the one currently running.</param>
    public float GetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior)
    {
        if (mChildEvaluators == null)
            return _Priority;
        var most = 0f;
        foreach (var one in mChildEvaluators)
            if (one != null)
                most = Math.Max(most, one.OnGetDesirability(inActor, inIsActive, inBehavior));
        return most;
    }

    public virtual float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior) => _Priority;

    internal static Vector3 Flat(Vector3 way) => way with { Y = 0 };
}
