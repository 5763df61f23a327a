namespace DEZidaz;

/// <summary>Sends the avatar to where the child taps the ground or the water.</summary>
public class VillageGround : Component, IPointerClick
{
    public VillageManager? _Village;

    /// <summary>Smallest x and z of the walkable area; a tap outside leads to its edge.</summary>
    public Vector2 _From;

    /// <summary>Largest x and z of the walkable area.</summary>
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
