/*
 * Runs one movement behavior at a time and falls back to the next when it fails. OnStart chooses
 * between stepping back and following a path; a failed path leads to StartFlyTo, and a failed
 * flight to StartTeleporting. mBehavior holds the running child and mNavigationState tells which
 * kind it is, so the two must change together. Think forwards the tick to the child and hands on
 * its final state one tick after the child reached it.
 */
namespace DEZidaz.AI;

/// <summary>
/// Reaches a target by any means: steps back if too close, else walks; flies if there is no path, and teleports if it
/// can't fly.
/// </summary>
public class AIBehavior_NavigateTo : AIBehavior
{
    public AITarget _Target = new();
    public string _HeadBoneName = "";
    public float _ArriveDistance = .05f;
    public float _TeleportIfFartherThan = 30;

    [Living]
    private AIBehavior? mBehavior
    {
        get => field.OrNull();
        set;
    }

    private NavigateToBehaviorState mNavigationState;
    private Transform? mHeadBone;

    public override void OnStart(AIActor inActor)
    {
        _Target.Actor = inActor;
        _ForceExecution = false;
        mHeadBone = AIBones.Find(inActor, false, _HeadBoneName);
        // With a reach of 0.5 and the default arrival distance of .05, an actor 0.4 away steps
        // back, while one 0.6 away follows a path.
        if (AIEvaluator.Dist2D(inActor.Position, _Target.GetLocation()) < GetExtraDistance(inActor) + _ArriveDistance)
        {
            var back = Take<AIBehavior_MoveBackwardFrom>();
            back._Target = _Target;
            back._ClosestDistToReach = _ArriveDistance;
            back._BoneName = _HeadBoneName;
            mNavigationState = NavigateToBehaviorState.MOVING_BACKWARDS;
        }
        else
        {
            var path = Take<AIBehavior_PathTo>();
            path._Target = _Target;
            // Beyond this distance the path behavior reports FAILED, which makes Think start the
            // flight.
            path._DisablePathFindingIfFartherThan = _TeleportIfFartherThan;
            path._BoneName = _HeadBoneName;
            path._ArriveWhenCloserThan = _ArriveDistance;
            mNavigationState = NavigateToBehaviorState.FOLLOWING_PATH;
        }
        mBehavior!.OnStart(inActor);
        base.OnStart(inActor);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        // After the child's result has been handed on there is no child, and the same result is
        // returned again.
        if (mBehavior is not { } child)
            return State;
        if (child.State != AIBehaviorState.ACTIVE)
        {
            mBehavior = null;
            return State = child.State;
        }
        _Target.Actor = inActor;
        // The order of the conditions matters: child.Think runs inside the third one, so the
        // fourth sees the state which that call left behind.
        if (
            mNavigationState == NavigateToBehaviorState.MOVING_BACKWARDS
            && Vector3.Distance(inActor.Position, _Target.GetLocation()) > _TeleportIfFartherThan
        )
            StartFlyTo(inActor);
        else if (mNavigationState == NavigateToBehaviorState.WAITING)
            return State = AIBehaviorState.COMPLETED;
        else if (
            child.Think(inActor) == AIBehaviorState.FAILED
            && mNavigationState == NavigateToBehaviorState.FOLLOWING_PATH
        )
            StartFlyTo(inActor);
        else if (child.State == AIBehaviorState.FAILED && mNavigationState == NavigateToBehaviorState.FLYING_TO)
            StartTeleporting(inActor);
        return State;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        mBehavior?.OnTerminate(inActor);
        _ForceExecution = false;
    }

    public void StartFlyTo(AIActor inActor)
    {
        _ForceExecution = true;
        // The old child has to be terminated before Take overwrites mBehavior, the reference to
        // it.
        mBehavior?.OnTerminate(inActor);
        Take<AIBehavior_TeleportByFlying>()._Target = _Target;
        mNavigationState = NavigateToBehaviorState.FLYING_TO;
        mBehavior!.OnStart(inActor);
        // A flight can fail in its OnStart already, when there is a roof over its start or end, so
        // teleporting begins without waiting for a tick.
        if (mBehavior.State == AIBehaviorState.FAILED)
            StartTeleporting(inActor);
    }

    public void StartTeleporting(AIActor inActor)
    {
        _ForceExecution = false;
        mBehavior?.OnTerminate(inActor);
        Take<AIBehavior_TeleportTo>()._Target = _Target;
        mNavigationState = NavigateToBehaviorState.TELEPORTING;
        mBehavior!.OnStart(inActor);
    }

    public float GetExtraDistance(AIActor inActor) => AIBones.ReachOf(inActor, mHeadBone);

    /// <summary>
    /// Reuses the behavior on this object or adds one, and makes it the running child. Callers set
    /// its fields before they call its OnStart.
    /// </summary>
    private T Take<T>()
        where T : AIBehavior
    {
        var leaf = Get<T>() ?? Owner.Add<T>();
        mBehavior = leaf;
        return leaf;
    }
}
