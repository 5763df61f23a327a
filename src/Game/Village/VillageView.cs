namespace DEZidaz;

/// <summary>
/// Beside the scroller of the camera: what lies under a finger that pulls the village aside is not tapped by it, and after a
/// while the camera returns to the child.
/// </summary>
[Needs(typeof(CameraFollow)), Needs(typeof(ObjectScroller))]
public class VillageView : Component
{
    /// <summary>Metres that a tap may smear.</summary>
    public float _Tolerance = .4f;

    /// <summary>Seconds without a touch.</summary>
    public float _ReturnAfter = 5;

    private ObjectScroller mScroller = null!;
    private Vector3 mPlaceAtPress;
    private bool mIsPulled;
    private float mAway;

    protected override void OnCreate() => mScroller = Get<ObjectScroller>()!;

    protected override void Update()
    {
        if (mScroller.pIsPulled)
            return;
        mPlaceAtPress = Transform.Position;
        if (mIsPulled)
            LetGo();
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
