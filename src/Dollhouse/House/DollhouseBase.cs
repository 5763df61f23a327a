namespace DEZidaz;

/// <summary>Piece of the ground below the house. Its particle effects are off while the camera is zoomed into a room.</summary>
public class DollhouseBase : Component
{
    public SceneObject? _ParticleObject;
    public DollhouseManager? _DollhouseManager;

    protected override void Start()
    {
        if (_DollhouseManager != null)
            _DollhouseManager.OnDollhouseCameraUpdated += DHCameraUpdated;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (!ReferenceEquals(_DollhouseManager, null))
            _DollhouseManager.OnDollhouseCameraUpdated -= DHCameraUpdated;
    }

    public void DHCameraUpdated(bool zoomed)
    {
        if (_ParticleObject != null)
            _ParticleObject.Active = !zoomed;
    }
}
