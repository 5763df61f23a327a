namespace DEZidaz.Avatar;

/// <summary>Part of the class for zooming with two fingers (pinch); after the fingers are lifted, the zoom slows down gradually.</summary>
public partial class AvatarCamera
{
    private const int GapSamples = 5;

    /// <summary>Smallest change of the gap between the fingers that counts as a zoom, as a fraction of the screen's width.</summary>
    public float _MinZoomDist = .05f;
    public float _ZoomSpeed = .5f;
    public float _ZoomDampingForce = .8f;

    private readonly UserHand mHand = new();
    private bool mEnableCameraControl = true;
    private double mFingerUpTime;
    private float mPinchStart;
    private float mCurrent2FingerGap;
    private float mPrev2FingerGap;
    private float mFingerGapDt;

    public enum MovementStyle
    {
        NONE,
        ZOOM,
    }

    /// <summary>ZOOM once two fingers have moved far enough since they came down, NONE before.</summary>
    public MovementStyle pMovementStyle { get; private set; }

    public void EnableCameraControl(bool inEnabled) => mEnableCameraControl = inEnabled;

    public void OnFingerDown(int inFinger)
    {
        if (mHand.GetTouchCount() != 2)
            return;
        pMovementStyle = MovementStyle.NONE;
        mCurrent2FingerGap = mHand.GetGap();
        mPrev2FingerGap = mCurrent2FingerGap;
        mPinchStart = mCurrent2FingerGap;
        mFingerGapDt = 0;
    }

    public void OnFingerMove(int inFinger)
    {
        if (mHand.GetTouchCount() != 2)
            return;
        var gap = mHand.GetGap();
        mCurrent2FingerGap = gap;
        mFingerGapDt = gap - mPrev2FingerGap;
        // The fingers have reversed their direction.
        if ((mPinchStart - gap) * (mPrev2FingerGap - gap) < 0)
            mPinchStart = mPrev2FingerGap;
        if (MathF.Abs(gap - mPinchStart) / Screen.Width > _MinZoomDist)
            pMovementStyle = MovementStyle.ZOOM;
    }

    public void OnFingerUp(int inFinger)
    {
        if (mHand.GetTouchCount() == 1)
            mFingerGapDt = mHand.GetAvgGap(GapSamples);
        mFingerUpTime = Clock.Game;
    }

    private void FollowFingers()
    {
        mHand.pFingerDownPntr = OnFingerDown;
        mHand.pFingerMovedPntr = OnFingerMove;
        mHand.pFingerUpPntr = OnFingerUp;
    }

    private void UpdateFingers()
    {
        mHand.UpdateTouch();
        mPrev2FingerGap = mCurrent2FingerGap;
    }

    private void Zoom()
    {
        ref var distance = ref Current.offset.Z;
        if (mFingerGapDt != 0 && mEnableCameraControl)
        {
            distance = Math.Clamp(
                distance + _ZoomSpeed * Clock.Delta * mFingerGapDt,
                -mMaxCameraDistance,
                -mMinCameraDistance
            );
            var left = mFingerGapDt * (2 - MathF.Exp((float)(Clock.Game - mFingerUpTime) * _ZoomDampingForce));
            mFingerGapDt = left >= 0 == mFingerGapDt >= 0 ? left : 0;
        }
        distance = Maths.Lerp(
            distance,
            Math.Clamp(distance, -mMaxCameraDistance, -mMinCameraDistance),
            _Speed * cFixedRate
        );
    }
}
