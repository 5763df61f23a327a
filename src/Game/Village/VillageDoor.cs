namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Swings open at a tap and lets the child into a level or a screen.</summary>
public class VillageDoor : ObjectClickable
{
    private const float SwingTime = .35f;
    private const float StaysOpen = 2;

    /// <summary>Degrees about the hinge.</summary>
    public float _OpenAngle = 80;
    public Sound? _SwingSound;

    /// <summary>What opens behind it when there is no level.</summary>
    public CallList _Opened;

    private bool mIsOpen;

    /// <summary>The door that a look meets when nobody stands in the way.</summary>
    public static VillageDoor? Find(Ray look)
    {
        foreach (var hit in PhysicsWorld.RayAll(look))
            if (hit.Collider.Get<VillageFigure>() == null) return hit.Collider.Get<VillageDoor>();
        return null;
    }

    public override void OnActivate()
    {
        if (mIsOpen) return;
        base.OnActivate();
        if (_SwingSound?._AudioClip != null) _SwingSound.Play();
        StartRoutine(Open());
    }

    private IEnumerator Open()
    {
        mIsOpen = true;
        Swing(0, _OpenAngle);
        yield return Wait.Seconds(SwingTime);
        _Opened.Run();
        yield return Wait.Seconds(StaysOpen);
        Swing(_OpenAngle, 0);
        yield return Wait.Seconds(SwingTime);
        mIsOpen = false;
    }

    private void Swing(float from, float to) =>
        Tween.Tween.RotateLocalTo(Owner, new Vector3(0, from, 0), new Vector3(0, to, 0), new TweenParam(SwingTime, EaseType.EaseOutCubic));
}
