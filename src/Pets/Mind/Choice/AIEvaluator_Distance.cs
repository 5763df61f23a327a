namespace DEZidaz.AI;

/// <summary>The base of those that measure how far a target is: from the head on, where one is named.</summary>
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
