/*
 * Turns the actor toward its target by a limited angle per tick. mRotating remembers whether a
 * turn is under way and thereby selects the threshold that Think compares with. With
 * _ReturnCompleteAfterFinishing off, the node stays ACTIVE and keeps tracking the target.
 */
namespace DEZidaz.AI;

/// <summary>Turns on the spot until the actor faces its target.</summary>
public class AIBehavior_RotateToward : AIBehavior
{
    public AITarget _Target = new();
    public float _SpeedToRotateTowardTarget = 360;
    public bool _ReturnCompleteAfterFinishing = true;

    /// <summary>Angles in degrees at which a turn ends and above which one starts.</summary>
    public float _MinRotation = .5f;
    public float _MaxRotation = 1;

    private bool mRotating;

    public static float Angle2D(Quaternion inA, Quaternion inB) =>
        Maths.Angle(
            AIEvaluator.Flat(Vector3.Transform(Vector3.UnitZ, inA)),
            AIEvaluator.Flat(Vector3.Transform(Vector3.UnitZ, inB))
        );

    public override AIBehaviorState Think(AIActor inActor)
    {
        var body = inActor.transform;
        var wanted = GetTargetRotation(inActor);
        // With the defaults, a resting actor ignores an error of 0.8 degrees, but a turn under way
        // continues until .5, which avoids jitter.
        if (Angle2D(body.Rotation, wanted) <= (mRotating ? _MinRotation : _MaxRotation))
            return State = Rest();
        body.Rotation = Maths.TurnTowards(body.Rotation, wanted, _SpeedToRotateTowardTarget * inActor.DeltaTime);
        mRotating = true;
        return State =
            _ReturnCompleteAfterFinishing && Angle2D(body.Rotation, wanted) <= _MinRotation
                ? Rest()
                : AIBehaviorState.ACTIVE;
    }

    public Quaternion GetTargetRotation(AIActor inActor)
    {
        _Target.Actor = inActor;
        // A target straight above or at the actor gives no direction; the current rotation then
        // makes the angle zero, so the turn counts as done.
        return AITurns.Along(_Target.GetLocation() - inActor.Position) ?? inActor.transform.Rotation;
    }

    private AIBehaviorState Rest()
    {
        mRotating = false;
        return _ReturnCompleteAfterFinishing ? AIBehaviorState.COMPLETED : AIBehaviorState.ACTIVE;
    }
}
