/*
 * Reuses the movement of AIBehavior_MoveTo with another destination: a point beyond the actor, as
 * seen from the target. Only the overrides differ, so arrival and being stuck are judged by the
 * base class against that point.
 */
namespace DEZidaz.AI;

/// <summary>Steps back from a target that is too close, while facing it.</summary>
public class AIBehavior_MoveBackwardFrom : AIBehavior_MoveTo
{
    public float _HowFarToMove = 1;
    public string _BoneName = "";
    public bool _UseHeadBone;
    public string _WalkAnim = "Walk";

    private Transform? mBone;

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mBone = AIBones.Find(inActor, _UseHeadBone, _BoneName);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        // Speed -1 plays the walk in reverse; the check avoids restarting it at each tick.
        if (!inActor.Clips.IsPlaying(_WalkAnim))
            inActor.Clips.Play(_WalkAnim, inSpeed: -1);
        return base.Think(inActor);
    }

    public override float GetMoveSpeed(AIActor inActor) =>
        AIBones.PetOf(inActor)?.pCurAgeData is { } age ? age._WalkSpeed : _Speed;

    public override Vector3 GetTargetLocation(AIActor inActor)
    {
        var from = base.GetTargetLocation(inActor);
        var away = AIEvaluator.Flat(inActor.Position - from);
        // An actor exactly at the target has no direction away from it, so it backs off against
        // its own Forward.
        return from
            + (away == Vector3.Zero ? -inActor.transform.Forward : Vector3.Normalize(away))
                * (_HowFarToMove + AIBones.ReachOf(inActor, mBone));
    }

    /// <summary>
    /// Uses the base location, the target itself; the overridden one would turn the actor toward
    /// the point behind it.
    /// </summary>
    public override Quaternion GetTargetRotation(AIActor inActor) =>
        AITurns.Toward(inActor, base.GetTargetLocation(inActor));
}
