namespace DEZidaz.AI;

/// <summary>Flies in an arc to a distant target, which may move during the flight.</summary>
public class AIBehavior_TeleportByFlying : AIBehavior
{
    // In meters: start height of the ground and roof checks, their range, and the limit for half the distance when the
    // arc's height is computed.
    private const float Overhead = 2;
    private const float Headroom = 10;
    private const float HighestArc = 40;

    /// <summary>Height of the arc relative to half the distance.</summary>
    private const float Steepness = 1.3f;

    // In seconds.
    private const float Landing = .5f;
    private const float Fade = .2f;

    /// <summary>In degrees per second.</summary>
    private const float TurnSpeed = 860;

    /// <summary>
    /// Progress per second along one half of the arc. On the way down it blends into the landing speed (LandingWay, in
    /// meters per second), reached at SettledAt.
    /// </summary>
    private const float ClimbingRate = .7f;
    private const float LandingWay = 3.21f;
    private const float SettledAt = .85f;

    public AITarget _Target = new();
    public string _LandAnim = "IdleStand";
    public string _FlyingUpAnim = "GainingAltitudeFlap";
    public string _FlyingDownAnim = "FlyForward";

    /// <summary>Keeps the actor's AI on this behavior while it flies.</summary>
    public AIEvaluator? EvaluatorIdle;

    private Vector3 mStartPos;
    private Vector3 mMiddlePos;
    private Vector3 mEndPos;
    private TeleportFlyState mFlyState;
    private float mMovementPct;
    private float mPctToMoveEachFrameAtTheEnd;
    private float mRemainingAnimTime;

    public void ComputeMiddleAndEnd(AIActor inActor)
    {
        _Target.Actor = inActor;
        mEndPos = _Target.GetLocation();
        if (Utilities.GetGroundHeight(mEndPos + Vector3.UnitY * Overhead, Headroom, out var ground) != null)
            mEndPos.Y = ground;
        var height = Math.Min(AIEvaluator.Dist2D(mStartPos, mEndPos) * .5f, HighestArc);
        mMiddlePos = (mStartPos + mEndPos) / 2;
        mMiddlePos.Y = Math.Max(mStartPos.Y, mEndPos.Y) + Steepness * height;
        // A vertical flight has no arc: it lands at once.
        mPctToMoveEachFrameAtTheEnd = height > .01f ? LandingWay / height : float.MaxValue;
    }

    public Vector3 GetCurrentTrayectoryPos()
    {
        var t = Math.Clamp(mMovementPct, 0, 1);
        return mFlyState == TeleportFlyState.FLYING_UP
            ? Along(mStartPos, mMiddlePos, t, true)
            : Along(mMiddlePos, mEndPos, t, false);
    }

    /// <summary>Draws one half of the arc, for debugging.</summary>
    public void DrawSection(Vector3 inStart, Vector3 inEnd, bool inClimbing)
    {
        const int samples = 20;
        var former = inStart;
        for (var i = 1; i < samples; i++)
        {
            var next = Along(inStart, inEnd, i / (samples - 1f), inClimbing);
            DebugLines.Add(former, next, Color.Blue);
            former = next;
        }
    }

    public override void OnStart(AIActor inActor)
    {
        mStartPos = inActor.Position;
        ComputeMiddleAndEnd(inActor);
        if (IsRoofed(mStartPos) || IsRoofed(mEndPos))
        {
            State = AIBehaviorState.FAILED;
            return;
        }
        mFlyState = TeleportFlyState.FLYING_UP;
        mMovementPct = 0;
        base.OnStart(inActor);
        Claim(1);
        inActor.Clips.Play(_FlyingUpAnim, Fade);
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (State == AIBehaviorState.FAILED)
            return State;
        ComputeMiddleAndEnd(inActor);
        var rate =
            mFlyState == TeleportFlyState.FLYING_DOWN
                ? Maths.Lerp(ClimbingRate, mPctToMoveEachFrameAtTheEnd, mMovementPct / SettledAt)
                : ClimbingRate;
        mMovementPct += rate * inActor.DeltaTime;
        if (mFlyState == TeleportFlyState.FLYING_UP && mMovementPct >= 1)
        {
            mFlyState = TeleportFlyState.FLYING_DOWN;
            mMovementPct--;
            inActor.Clips.Play(_FlyingDownAnim, Fade);
        }
        else if (mFlyState == TeleportFlyState.FLYING_DOWN && mMovementPct >= 1)
        {
            inActor.transform.Position = mEndPos;
            mFlyState = TeleportFlyState.LANDING;
            mRemainingAnimTime = inActor.Clips.Play(_LandAnim, Fade) ? Landing : 0;
        }
        else if (mFlyState == TeleportFlyState.LANDING && (mRemainingAnimTime -= inActor.DeltaTime) < 0)
        {
            mFlyState = TeleportFlyState.DONE;
        }
        if (mFlyState == TeleportFlyState.DONE)
        {
            Claim(0);
            return State = AIBehaviorState.COMPLETED;
        }
        mMovementPct = Math.Clamp(mMovementPct, 0, 1);
        if (mFlyState is TeleportFlyState.FLYING_UP or TeleportFlyState.FLYING_DOWN)
            inActor.transform.Position = GetCurrentTrayectoryPos();
        if (AvAvatar.pObject != null && AITurns.Along(AvAvatar.position - inActor.Position) is { } ahead)
            inActor.transform.Rotation = Maths.TurnTowards(
                inActor.transform.Rotation,
                ahead,
                TurnSpeed * inActor.DeltaTime
            );
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        inActor.FallToGround();
        base.OnTerminate(inActor);
        Claim(0);
    }

    /// <summary>Point on one half of the arc: a parabola whose top is level.</summary>
    private static Vector3 Along(Vector3 start, Vector3 end, float share, bool climbs) =>
        Vector3.Lerp(start, end, share) with
        {
            Y = Maths.Lerp(start.Y, end.Y, climbs ? 1 - (1 - share) * (1 - share) : share * share),
        };

    private static bool IsRoofed(Vector3 place) =>
        PhysicsWorld.Ray(
            new Ray(place + Vector3.UnitY * Overhead, Vector3.UnitY),
            out _,
            Headroom - Overhead,
            Utilities.GetGroundRayCheckLayers()
        );

    private void Claim(float priority)
    {
        if (EvaluatorIdle != null)
            EvaluatorIdle._Priority = priority;
    }
}
