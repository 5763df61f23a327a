namespace DEZidaz.Gallery;

/// <summary>Follows a path that it shares with others, again and again.</summary>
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
