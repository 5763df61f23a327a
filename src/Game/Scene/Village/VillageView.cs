namespace DEZidaz;

/// <summary>Beside the scroller of the camera: whatever lies under a finger that pulls the village aside is not tapped by it.</summary>
public class VillageView : Component
{
    /// <summary>Metres that a tap may smear.</summary>
    public float _Tolerance = .4f;

    private Vector3 mPlaceAtPress;
    private bool mIsPulled;

    protected override void Update()
    {
        if (Inputs.Touches.Count > 0) return;
        mPlaceAtPress = Transform.Position;
        if (!mIsPulled) return;
        mIsPulled = false;
        ObjectClickable.pGlobalActive = true;
    }

    public void OnObjectScroll(Vector2 direction)
    {
        if (mIsPulled || Inputs.Touches.Count == 0 || Vector3.Distance(Transform.Position, mPlaceAtPress) < _Tolerance) return;
        mIsPulled = true;
        ObjectClickable.pGlobalActive = false;
    }
}
