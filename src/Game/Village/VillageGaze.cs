namespace DEZidaz;

/// <summary>Where the friends look: to the finger, then to the gull while it is near, else to the child before the screen.</summary>
public class VillageGaze : Component
{
    /// <summary>Metres from the camera at which the finger is seen.</summary>
    private const float FingerDepth = 5;

    public Transform? _Gull;
    public float _GullDistance = 7.5f;

    /// <summary>Seconds that a lifted finger is looked after.</summary>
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
