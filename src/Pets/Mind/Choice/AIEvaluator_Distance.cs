namespace DEZidaz.AI;

/// <summary>
/// Base class of evaluators that measure the distance to a target, from the head or a named bone if one is set.
/// </summary>
public abstract class AIEvaluator_Distance : AIEvaluator
{
    public bool _Only2D;
    public string _BoneName = "";
    public bool _UseHeadBone;
    public AITarget _Target = new();

    private Transform? mBone;

    protected float Measure(AIActor actor)
    {
        _Target.Actor = actor;
        var place = _Target.GetLocation();
        if (mBone == null)
            mBone = AIBones.Find(actor, _UseHeadBone, _BoneName);
        return (_Only2D ? Dist2D(place, actor.Position) : Vector3.Distance(place, actor.Position))
            - AIBones.ReachOf(actor, mBone);
    }
}
