namespace DEZidaz;

/// <summary>
/// Companion of the camera's scroller: prevents a finger that drags the view from tapping what lies below it, and brings the camera back to
/// the avatar after a while.
/// </summary>
[Needs(typeof(CameraFollow)), Needs(typeof(ObjectScroller))]
public class VillageView : Component
{
    /// <summary>Seconds after which a finger that has dragged the view and now lies still leaves taps to the other hand.</summary>
    private const float RestTime = .3f;

    /// <summary>Distance in meters by which the view may be dragged in a tap.</summary>
    public float _Tolerance = .4f;

    /// <summary>Seconds without a touch after which the camera returns.</summary>
    public float _ReturnAfter = 5;

    private ObjectScroller mScroller = null!;
    private Vector3 mPlaceAtPress;
    private bool mIsPulled;
    private float mAway;
    private float mStill;

    protected override void OnCreate() => mScroller = Get<ObjectScroller>()!;

    protected override void Update()
    {
        mStill = mScroller.pVelocity == default ? mStill + Clock.Delta : 0;
        if (mScroller.pIsPulled && mStill < RestTime)
            return;
        mPlaceAtPress = Transform.Position;
        if (mIsPulled)
        {
            // Lifting the finger later is still no tap on the village. The other hand may be at a button.
            if (mScroller.pIsPulled)
                Pointers.LetRest(pressed => pressed.Rect == null);
            LetGo();
        }
        if (mAway <= 0 || Inputs.AnyBusy)
            return;
        mAway -= Clock.Delta;
        if (mAway <= 0)
            Get<CameraFollow>()!.StartFollow();
    }

    protected override void OnDisable()
    {
        if (mIsPulled)
            LetGo();
    }

    public void OnObjectScroll(Vector2 direction)
    {
        if (mIsPulled || !mScroller.pIsPulled || Vector3.Distance(Transform.Position, mPlaceAtPress) < _Tolerance)
            return;
        mIsPulled = true;
        ObjectClickable.pGlobalActive = false;
    }

    private void LetGo()
    {
        mIsPulled = false;
        mAway = _ReturnAfter;
        ObjectClickable.pGlobalActive = true;
    }
}
