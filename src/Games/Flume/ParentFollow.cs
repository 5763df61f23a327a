namespace ZVQMiniGames.Sorting.ConveyorBelt;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Makes a towed object follow the same paths as the one in front of it, a little later.</summary>
public class ParentFollow : Component
{
    public PathFollower _Parent;

    /// <summary>In seconds.</summary>
    public float _StartDelay = .2f;

    /// <summary>Parent of everything that is visible of it.</summary>
    public SceneObject _Load;

    private PathFollower mFollower = null!;

    protected override void OnCreate() => mFollower = Get<PathFollower>()!;

    /// <summary>Puts it where the one in front is, so that both set out from the same place.</summary>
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

    /// <summary>Makes it follow at a greater distance, in meters.</summary>
    public void FallBack(float distance, float seconds) =>
        Tween.MoveLocalTo(_Load, _Load.Transform.LocalPosition, new Vector3(0, 0, -distance), new TweenParam(seconds));

    /// <summary>Routine that counts the delay only while the one in front is moving.</summary>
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
