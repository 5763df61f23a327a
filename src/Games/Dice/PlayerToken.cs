namespace ZVQMiniGames.Sequence.BoardGame;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The frog that hops from leaf to leaf.</summary>
public class PlayerToken : Component
{
    public float m_HopTime = .45f, m_HopHeight = 70, m_UsualHop = 420;
    public SoundClip? m_HopSFX;

    /// <summary>Where it stands: -1 before the first leaf.</summary>
    public int pCurrentWaypointIndex { get; private set; } = -1;

    public void ResetToStart(Vector3 place)
    {
        pCurrentWaypointIndex = -1;
        Tween.Stop(Owner);
        Transform.Position = place;
    }

    /// <summary>No, not that.</summary>
    public void Shake() => Tween.RotateLocalTo(Owner, new Vector3(0, 0, -12), new Vector3(0, 0, 12), new TweenParam(.12f, 4, true, EaseType.EaseInOutQuad, _ => Transform.LocalRotation = Quaternion.Identity));

    public IEnumerator MoveTo(int leaf, Vector3 place)
    {
        pCurrentWaypointIndex = leaf;
        SoundChannel.Play(m_HopSFX, "SFX_Pool", true);
        var from = Transform.Position;
        // Back to the next line it is a long leap.
        var leap = Math.Clamp(Vector3.Distance(from, place) / m_UsualHop, 1, 2);
        for (var time = 0f; time < m_HopTime * leap; time += Clock.Delta)
        {
            var way = time / (m_HopTime * leap);
            Transform.Position = Vector3.Lerp(from, place, way) + new Vector3(0, MathF.Sin(way * MathF.PI) * m_HopHeight * leap, 0);
            yield return null;
        }
        Transform.Position = place;
    }
}
