namespace DEZidaz;

/// <summary>Sends the child's friend where the ground is tapped.</summary>
public class VillageGround : Component, IPointerClick
{
    private const float Shore = -.1f;

    public VillageManager? _Village;

    /// <summary>Where one can walk, as x and z; a tap beyond leads to its edge.</summary>
    public Vector2 _From;
    public Vector2 _To;
    public Sound? _TapSound;

    public void OnPointerClick(PointerEvent e)
    {
        if (_Village == null || !ObjectClickable.pGlobalActive || UI._GlobalExclusiveUI != null) return;
        if (e.WorldPosition.Y < Shore) return;
        var place = new Vector3(Math.Clamp(e.WorldPosition.X, _From.X, _To.X), 0, Math.Clamp(e.WorldPosition.Z, _From.Y, _To.Y));
        if (_TapSound?._AudioClip != null) _TapSound.Play();
        _Village.WalkTo(place);
    }
}
