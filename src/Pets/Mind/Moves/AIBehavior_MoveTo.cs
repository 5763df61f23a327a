/*
 * Moves the actor by one step per Think, turns it, and then compares its place with the target.
 * Subclasses change the destination, speed or facing through the three virtual Get methods, as
 * AIBehavior_MoveBackwardFrom does. Progress is measured horizontally, while the height comes from
 * the actor's FallToGround.
 */
namespace DEZidaz.AI;

/// <summary>
/// Moves in a straight line to the target, following the ground. Fails after being stuck for a second in total.
/// </summary>
public class AIBehavior_MoveTo : AIBehavior
{
    /// <summary>Progress below this share of the expected step counts as stuck.</summary>
    private const float LeastProgress = .2f;

    /// <summary>In meters per second.</summary>
    private const float FallSpeed = 4;

    public AITarget _Target = new();
    public float _Speed = 3;

    /// <summary>In degrees per second; 0 disables turning.</summary>
    public float _SpeedToRotateTowardTarget = 360;
    public float _ClosestDistToReach = .05f;
    public float _ClosestDistToReachY = 1;

    protected float mMaxStuckTime = 1;
    protected float mStuckTime;

    public static bool HasArrived(AIActor inActor, Vector3 inTarget, float inDistance, float inHeight) =>
        AIEvaluator.Dist2D(inActor.Position, inTarget) < inDistance
        && MathF.Abs(inActor.Position.Y - inTarget.Y) < inHeight;

    public static Vector3 MoveToward_Clamp2D(Vector3 inFrom, Vector3 inTo, float inMostWay)
    {
        var way = AIEvaluator.Dist2D(inFrom, inTo);
        // The share is taken from the horizontal distance: from (0, 0, 0) to (3, 0, 4) with 1
        // allowed, it is 1/5 and gives (.6, 0, .8). The limit of 1 prevents overshooting, and the
        // test for 0 a division by zero.
        return way == 0 ? inTo : Vector3.Lerp(inFrom, inTo, Math.Min(inMostWay / way, 1));
    }

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        _Target.Actor = inActor;
        mStuckTime = 0;
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        UpdateLocation(inActor);
        UpdateRotation(inActor);
        // Tested after the move, so the step that reaches the target completes at once; arrival
        // takes precedence over being stuck.
        return State =
            HasArrived(inActor, GetTargetLocation(inActor), _ClosestDistToReach, _ClosestDistToReachY)
                ? AIBehaviorState.COMPLETED
            : mStuckTime > mMaxStuckTime ? AIBehaviorState.FAILED
            : AIBehaviorState.ACTIVE;
    }

    public virtual float GetMoveSpeed(AIActor inActor) => _Speed;

    public virtual Vector3 GetTargetLocation(AIActor inActor)
    {
        _Target.Actor = inActor;
        return _Target.GetLocation();
    }

    public virtual Quaternion GetTargetRotation(AIActor inActor) => AITurns.Toward(inActor, GetTargetLocation(inActor));

    public void UpdateLocation(AIActor inActor)
    {
        var place = inActor.Position;
        var step = GetMoveSpeed(inActor) * inActor.DeltaTime;
        var next = MoveToward_Clamp2D(place, GetTargetLocation(inActor), step);
        // Steps ignore obstacles, so this applies when hardly any horizontal way is left but
        // HasArrived still refuses, for example because the height differs too much.
        if (AIEvaluator.Dist2D(place, next) < step * LeastProgress)
            mStuckTime += inActor.DeltaTime;
        inActor.transform.Position = next with { Y = place.Y };
        // Serves only to measure the ground at the new place; the height it sets is read and then
        // replaced below.
        inActor.FallToGround();
        var ground = inActor.Position.Y;
        // Sinks gradually but rises at once: in .1 seconds, from height 2 over ground at 1 it gets
        // to 1.6, while from .5 it goes straight to 1.
        inActor.transform.Position = next with
        {
            Y = place.Y > ground ? Maths.MoveTowards(place.Y, ground, inActor.DeltaTime * FallSpeed) : ground,
        };
    }

    public void UpdateRotation(AIActor inActor)
    {
        if (_SpeedToRotateTowardTarget > 0)
            inActor.transform.Rotation = Maths.TurnTowards(
                inActor.transform.Rotation,
                GetTargetRotation(inActor),
                _SpeedToRotateTowardTarget * inActor.DeltaTime
            );
    }
}
