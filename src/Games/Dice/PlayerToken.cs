namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The frog that hops from leaf to leaf. Its first waypoint is the bank, the others are the leaves.</summary>
public class PlayerToken : Component
{
    public float m_HopTime = .45f;
    public float m_HopHeight = 70;
    public float m_UsualHop = 420;
    public SoundClip? m_HopSFX;

    private Vector3[] mWaypoints = [];
    private int mIndexToReach;

    /// <summary>Raised on each leaf that the frog reaches, with the index of the leaf.</summary>
    public event Action<int>? OnTileReached;

    /// <summary>Raised on the leaf where it stops, with the index of the leaf.</summary>
    public event Action<int>? OnDestinationReached;

    public int pCurrentWaypointIndex { get; private set; }

    /// <summary>While true, the frog waits on its leaf, for example until a voice has finished.</summary>
    public bool pIsPaused { get; set; }

    /// <summary>Puts the frog at the start of a board.</summary>
    public void ConfigureTween(Vector3[] waypoints)
    {
        mWaypoints = waypoints;
        ResetToStart();
    }

    public void ResetToStart()
    {
        StopRoutines();
        Tween.Stop(Owner);
        pCurrentWaypointIndex = 0;
        mIndexToReach = 0;
        pIsPaused = false;
        Transform.Position = mWaypoints[0];
        Owner.PopIn(0);
    }

    public void Move(int steps) => MoveTo(pCurrentWaypointIndex + steps);

    /// <summary>Hops leaf by leaf to a waypoint. Does nothing without a board.</summary>
    public void MoveTo(int waypoint)
    {
        if (mWaypoints.Length == 0)
            return;
        mIndexToReach = Math.Min(waypoint, mWaypoints.Length - 1);
        StartRoutine(Walk());
    }

    /// <summary>Shakes the frog, as a reaction to a wrong answer.</summary>
    public void Shake() =>
        Tween.RotateLocalTo(
            Owner,
            new Vector3(0, 0, -12),
            new Vector3(0, 0, 12),
            new TweenParam(.12f, 4, true, EaseType.EaseInOutQuad, _ => Transform.LocalRotation = Quaternion.Identity)
        );

    private IEnumerator Walk()
    {
        while (pCurrentWaypointIndex < mIndexToReach)
        {
            yield return Hop(mWaypoints[pCurrentWaypointIndex + 1]);
            pCurrentWaypointIndex++;
            OnTileReached?.Invoke(pCurrentWaypointIndex - 1);
            while (pIsPaused)
                yield return null;
        }
        OnDestinationReached?.Invoke(pCurrentWaypointIndex - 1);
    }

    private IEnumerator Hop(Vector3 place)
    {
        Effects.Play(m_HopSFX);
        var from = Transform.Position;
        // The way back to the start of the next line takes a longer leap.
        var leap = Math.Clamp(Vector3.Distance(from, place) / m_UsualHop, 1, 2);
        // Along the upper line it hops lower, so that its eyes stay on the screen.
        var top = Screen.Height - ((RectTransform)Transform).SizeDelta.Y / 2;
        var height = Math.Min(m_HopHeight * leap, top - (from.Y + place.Y) / 2);
        for (var time = 0f; time < m_HopTime * leap; time += Clock.Delta)
        {
            var way = time / (m_HopTime * leap);
            Transform.Position = Vector3.Lerp(from, place, way) + new Vector3(0, MathF.Sin(way * MathF.PI) * height, 0);
            yield return null;
        }
        Transform.Position = place;
    }
}
