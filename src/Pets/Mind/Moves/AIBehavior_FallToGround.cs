/*
 * Sets the height of an actor that isn't flying, at each Think and once more on OnTerminate. A
 * downward probe looks for ground or water; if it finds nothing, the height of the avatar, fetched
 * in OnStart, serves as the goal. OnStart must run first for water to be recognized, since
 * mWaterLayer is -1 until then.
 */
namespace DEZidaz.AI;

/// <summary>Snaps the actor to the ground, or to its floating depth in water.</summary>
public class AIBehavior_FallToGround : AIBehavior
{
    public float _GroundCheckStartHeight = 2;
    public float _GroundCheckDist = 20;
    public float _WaterSinkHeight = .35f;
    public float _HeightTweenSpeed = 1.5f;

    private float mPrevHeight;
    private Transform? mMoveToTransform;
    private int mWaterLayer = -1;

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        mWaterLayer = Layers.Number("Water");
        mMoveToTransform = inActor.GetAvatar();
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (!inActor.IsFlying())
            FallToGround(inActor.transform);
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        base.OnTerminate(inActor);
        if (!inActor.IsFlying())
            FallToGround(inActor.transform);
    }

    public virtual void FallToGround(Transform inBody)
    {
        var place = inBody.Position;
        // Must be set before TweenY is called, which climbs from this height.
        mPrevHeight = place.Y;
        if (
            Utilities.GetGroundHeight(
                place + Vector3.UnitY * _GroundCheckStartHeight,
                _GroundCheckDist,
                out var height
            ) is
            { } ground
        )
            place.Y = ground.Owner.Layer == mWaterLayer ? height - _WaterSinkHeight : height;
        else if (mMoveToTransform != null)
            place.Y = TweenY(mMoveToTransform.Position.Y, place.Y);
        else
            place.Y += _GroundCheckStartHeight - _GroundCheckDist;
        // Without ground or avatar, the height drops to the lower end of the probe: with 2 and 20,
        // from 10 to -8.
        inBody.Position = place;
    }

    /// <summary>Moves faster the larger the difference in height.</summary>
    public float TweenY(float inTarget, float inHeight) =>
        Haste.Climb(mPrevHeight, inTarget, Clock.Delta * _HeightTweenSpeed);
}
