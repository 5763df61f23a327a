namespace DEZidaz;

/// <summary>Sends the child's figure where the ground or the water is tapped.</summary>
public class VillageGround : Component, IPointerClick
{
    public VillageManager? _Village;

    /// <summary>Where one can walk, as x and z; a tap beyond leads to its edge.</summary>
    public Vector2 _From;
    public Vector2 _To;
    public Sound? _TapSound;

    public void OnPointerClick(PointerEvent e)
    {
        if (_Village == null || !ObjectClickable.pGlobalActive || UI._GlobalExclusiveUI != null)
            return;
        var place = new Vector3(
            Math.Clamp(e.WorldPosition.X, _From.X, _To.X),
            e.WorldPosition.Y,
            Math.Clamp(e.WorldPosition.Z, _From.Y, _To.Y)
        );
        if (_TapSound?._AudioClip != null)
            _TapSound.Play();
        _Village.WalkTo(place);
    }
}
