namespace DEZidaz.Avatar;

/// <summary>Two fingers bring the camera nearer; lifted, they let it coast.</summary>
public partial class AvatarCamera
{
    private const int GapSamples = 5;

    /// <summary>Share of the screen's width that two fingers must gain.</summary>
    public float _MinZoomDist = .05f;
    public float _ZoomSpeed = .5f;
    public float _ZoomDampingForce = .8f;

    private readonly UserHand mHand = new();
    private bool mEnableCameraControl = true;
    private double mFingerUpTime;
    private float mTotalStartGapDt;
    private float mTotalCurrGapDt;
    private float mCurrent2FingerGap;
    private float mPrev2FingerGap;
    private float mFingerGapDt;

    public enum MovementStyle
    {
        NONE,
        ZOOM,
    }

    public MovementStyle pMovementStyle { get; private set; }

    public void EnableCameraControl(bool inEnabled) => mEnableCameraControl = inEnabled;

    public void OnFingerDown(int inFinger)
    {
        if (mHand.GetTouchCount() != 2)
            return;
        pMovementStyle = MovementStyle.NONE;
        mCurrent2FingerGap = mPrev2FingerGap = mTotalStartGapDt = mHand.GetGap();
        mFingerGapDt = mTotalCurrGapDt = 0;
    }

    public void OnFingerMove(int inFinger)
    {
        if (mHand.GetTouchCount() != 2)
            return;
        var gap = mHand.GetGap();
        mCurrent2FingerGap = gap;
        mFingerGapDt = gap - mPrev2FingerGap;
        mTotalCurrGapDt = MathF.Abs(gap - mTotalStartGapDt);
        if ((mTotalStartGapDt - gap) * (mPrev2FingerGap - gap) < 0)
        {
            mTotalStartGapDt = mPrev2FingerGap;
            mTotalCurrGapDt = MathF.Abs(gap - mPrev2FingerGap);
        }
        if (mTotalCurrGapDt / Screen.Width > _MinZoomDist)
            pMovementStyle = MovementStyle.ZOOM;
    }

    public void OnFingerUp(int inFinger)
    {
        if (mHand.GetTouchCount() == 1)
            mFingerGapDt = mHand.GetAvgGap(GapSamples);
        mFingerUpTime = Clock.Game;
    }

    private void FollowFingers() =>
        (mHand.pFingerDownPntr, mHand.pFingerUpPntr, mHand.pFingerMovedPntr) = (OnFingerDown, OnFingerUp, OnFingerMove);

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
