namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;
using DEZidaz.Tween;

/// <summary>What is pulled: takes the ways of the one before it, a little later.</summary>
public class ParentFollow : Component
{
    public PathFollower _Parent;

    /// <summary>Seconds.</summary>
    public float _StartDelay = .2f;

    /// <summary>All that is seen of it.</summary>
    public SceneObject _Load;

    private PathFollower mFollower = null!;

    protected override void OnCreate() => mFollower = Get<PathFollower>()!;

    /// <summary>Both set out from one place.</summary>
    public void Init()
    {
        mFollower.Speed = _Parent.Speed;
        mFollower.Stop();
        Transform.Position = _Parent.Transform.Position;
        Transform.Rotation = _Parent.Transform.Rotation;
        StartRoutine(Wait(_StartDelay));
    }

    public void Pause(bool pause)
    {
        if (pause)
            mFollower.Pause();
        else
            mFollower.Resume();
    }

    /// <summary>Stays behind by some more metres, whatever its way.</summary>
    public void FallBack(float distance, float seconds) =>
        Tween.MoveLocalTo(_Load, _Load.Transform.LocalPosition, new Vector3(0, 0, -distance), new TweenParam(seconds));

    /// <summary>Only the time counts in which the other one moves.</summary>
    public IEnumerator Wait(float delay)
    {
        while ((delay -= _Parent.IsPlaying ? Clock.Delta : 0) > 0)
            yield return null;
        OnMovementDone();
    }

    public void MoveOnTile(WaypointPath path) => GridManager.pInstance!.Follow(mFollower, path, OnMovementDone);

    public void OnMovementDone()
    {
        if (_Parent.Path.OrNull() is { } path)
            MoveOnTile(path);
    }
}
