namespace DEZidaz;

/// <summary>
/// Drops a new room into place. The clip animates only an offset, since an animated position would be the same for all rooms.
/// </summary>
public class RoomDrop : Component
{
    public float _Height;

    private float mLifted;

    /// <summary>True once the room stands in its place.</summary>
    public bool IsLanded => mLifted == 0 && Get<Animator>()?.GetState().Is("LoadAnim") != true;

    protected override void LateUpdate()
    {
        if (_Height == mLifted)
            return;
        Transform.LocalPosition += new Vector3(0, _Height - mLifted, 0);
        mLifted = _Height;
        // The navigation mesh can be built only after the landing.
        if (_Height == 0 && Get<NavigationSurface>() is { } ground)
            ground.Build();
    }
}
