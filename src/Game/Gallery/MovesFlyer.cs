namespace DEZidaz.Gallery;

/// <summary>Follows a waypoint path in a loop. Several objects may share the path.</summary>
public sealed class MovesFlyer : Component
{
    public WaypointPath _Path;

    private PathFollower mFollower;

    protected override void Start()
    {
        base.Start();
        mFollower = Owner.Get<PathFollower>()!;
        mFollower.Reached += GoOn;
        mFollower.Path = _Path;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mFollower != null)
            mFollower.Reached -= GoOn;
    }

    private void GoOn(int point)
    {
        if (point == _Path.Count - 1)
            mFollower.Path = _Path;
    }
}
