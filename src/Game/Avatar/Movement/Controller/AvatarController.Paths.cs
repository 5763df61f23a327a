namespace DEZidaz.Avatar;

/// <summary>Rides along splines, and walks along them with collisions and gravity.</summary>
public partial class AvatarController
{
    private const float PathStepHeight = .65f;
    private const float PathSlope = 90;

    /// <summary>The upward speed at the end of a path; less than a jump.</summary>
    private const float Lift = .1f;

    /// <summary>Degrees a second to which a walker turns on its way.</summary>
    private const float PathTurnSpeed = 720;

    /// <summary>Limits the speed with which a delayed walker catches up with its path.</summary>
    private const float MostCatchUp = 2;

    public void ClearSpline()
    {
        pEndSplineMessageObject = null;
        if (mSpline is not null)
            SetSpline(null);
    }

    public override void SetSpline(Spline? sp2)
    {
        base.SetSpline(sp2);
        if (mProperties != null)
            mProperties.HideGoal();
        mWalker.SlopeLimit = sp2 is null ? mSlopeLimit : PathSlope;
        mWalker.StepHeight = sp2 is null ? mStepOffset : PathStepHeight;
        if (sp2 is not null)
            return;
        mVelocity = pGravity == 0 ? default : new Vector3(0, Lift, 0);
        mCurSpeed = 0;
        mErrand.Thing = null;
    }

    public override void SetPosOnSpline(float p)
    {
        if (mSpline is null)
            return;
        if (mState == AvatarState.ZIPLINE && transform.Parent is { } carrier)
        {
            CurrentPos = mSpline.GetPosQuatByDist(p, out var place, out var turn);
            carrier.Position = place;
            carrier.Rotation = turn;
        }
        else if (IsRide(mState))
        {
            base.SetPosOnSpline(p);
        }
        else
        {
            CurrentPos = mSpline.GetPosQuatByDist(p, out var point, out _);
            WalkTowards(point);
        }
    }

    private static bool IsRide(AvatarState state) =>
        state
            is AvatarState.ZIPLINE
                or AvatarState.SLIDING
                or AvatarState.SPRINGBOARD
                or AvatarState.DIVING
                or AvatarState.CANNON
                or AvatarState.ONSPLINE;

    private void WalkTowards(Vector3 point)
    {
        var way = GetWayOnGround(point);
        if (way.LengthSquared() > 1e-8f && !pPlayerDragging)
            transform.Rotation = Maths.TurnTowards(transform.Rotation, Maths.Look(way), PathTurnSpeed * Clock.Delta);
        var velocity = way / Clock.Delta;
        var most = MathF.Abs(Speed) * MostCatchUp;
        if (velocity.Length() > most)
            velocity *= most / velocity.Length();
        mVelocity = velocity with { Y = mVelocity.Y };
    }

    private void Ride()
    {
        if (mState == AvatarState.SPRINGBOARD && _ControlMode is AvatarControlMode.KEYBOARD or AvatarControlMode.BOTH)
        {
            pRotation = GetHorizontalFromInput() * (pCurrentStateData?._RotSpeed ?? 0) * Clock.Delta;
            transform.Rotate(new Vector3(0, pRotation, 0));
        }
        base.Update();
        if (!mEndReached)
            return;
        TellSplineEnd();
        pState = mState is AvatarState.CANNON or AvatarState.ONSPLINE ? AvatarState.PAUSED : AvatarState.IDLE;
    }

    /// <summary>Follows a path that a level has set; at its end the child steers again.</summary>
    private void FollowScriptedWalk()
    {
        base.Update();
        if (!mEndReached)
            return;
        TellSplineEnd();
        SetSpline(null);
        GiveBackControl();
    }

    private void TellSplineEnd()
    {
        var listener = pEndSplineMessageObject;
        pEndSplineMessageObject = null;
        if (listener != null)
            listener.Send("OnSplineEnded", Owner, required: true);
    }
}
