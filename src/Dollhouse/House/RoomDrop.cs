namespace DEZidaz;

/// <summary>Lifts a room above its place, wherever that is: a clip alone would move all rooms to the same one.</summary>
public class RoomDrop : Component
{
    public float _Height;

    private float mLifted;

    /// <summary>It stands in its place.</summary>
    public bool IsLanded => mLifted == 0 && Get<Animator>()?.GetState().Is("LoadAnim") != true;

    protected override void LateUpdate()
    {
        if (_Height == mLifted)
            return;
        Transform.LocalPosition += new Vector3(0, _Height - mLifted, 0);
        mLifted = _Height;
        // Now there is ground to walk on.
        if (_Height == 0 && Get<NavigationSurface>() is { } ground)
            ground.Build();
    }
}
