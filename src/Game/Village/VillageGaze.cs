namespace DEZidaz;

/// <summary>
/// Target at which the friends look: the finger, then the gull while it is near, otherwise the child in front of the screen.
/// </summary>
public class VillageGaze : Component
{
    /// <summary>Distance from the camera at which a finger is assumed to be, in meters.</summary>
    private const float FingerDepth = 5;

    public Transform? _Gull;
    public float _GullDistance = 7.5f;

    /// <summary>Seconds for which the friends still look at where a finger was lifted.</summary>
    public float _Memory = 1.2f;

    private float mFingerTime;

    protected override void Update()
    {
        var viewer = Camera.Main;
        if (viewer == null)
            return;
        mFingerTime -= Clock.Delta;
        if (Inputs.IsMouseHeld(0))
        {
            mFingerTime = _Memory;
            Transform.Position = viewer.ScreenToWorld(new Vector3(Inputs.PointerPosition, FingerDepth));
        }
        if (mFingerTime > 0)
            return;
        var isGullNear =
            _Gull != null
            && Vector3.Distance(_Gull.Position, viewer.Transform.Position + viewer.Transform.Forward * FingerDepth)
                < _GullDistance;
        Transform.Position = isGullNear ? _Gull!.Position : viewer.Transform.Position;
    }
}
