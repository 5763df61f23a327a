namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Swings open at a tap and lets the child into a level or a screen.</summary>
public class VillageDoor : ObjectClickable
{
    private const float SwingTime = .35f;
    private const float StaysOpen = 2;
    private const float Near = .6f;

    /// <summary>Degrees about the hinge.</summary>
    public float _OpenAngle = 80;
    public Sound? _SwingSound;

    /// <summary>Where the child's figure stands before it, and where it comes back.</summary>
    public Transform? _Spot;

    /// <summary>What opens behind it when there is no level.</summary>
    public CallList _Opened;

    private bool mIsOpen;

    /// <summary>How it stands when it is closed; known once it has opened.</summary>
    private Vector3? mClosed;

    /// <summary>Runs while the child's figure comes out, which may turn round at once.</summary>
    private Routine? mLettingOut;

    /// <summary>The door that a look meets when nobody stands in the way.</summary>
    public static VillageDoor? Find(Ray look)
    {
        foreach (var hit in PhysicsWorld.RayAll(look))
            if (hit.Collider.Get<VillageFigure>() == null)
                return hit.Collider.Get<VillageDoor>();
        return null;
    }

    /// <summary>The figure walks there first; a second tap doesn't wait for it.</summary>
    public override void OnActivate()
    {
        if (mIsOpen && mLettingOut == null || SendChild())
            return;
        StopRoutine(mLettingOut);
        mLettingOut = null;
        if (_Spot != null)
            AvAvatar.pStartLocation = _Spot.Name;
        base.OnActivate();
        if (_SwingSound?._AudioClip != null)
            _SwingSound.Play();
        StartRoutine(Open(true));
    }

    /// <summary>Lets the child's figure come out.</summary>
    public void LetOut()
    {
        if (!mIsOpen)
            mLettingOut = StartRoutine(Open(false));
    }

    private bool SendChild()
    {
        // A flying figure doesn't walk to the door: it is there at once.
        if (_Spot == null || AvAvatar.IsFlying() || VillageChild.pFigure is not { } child)
            return false;
        if (
            ReferenceEquals(child.pActivateObject, Owner)
            || Vector3.Distance(child.transform.Position, _Spot.Position) < Near
        )
            return false;
        child.MoveTo(_Spot.Position, Owner);
        return true;
    }

    private IEnumerator Open(bool leadsIn)
    {
        mIsOpen = true;
        Swing(0, _OpenAngle);
        yield return Wait.Seconds(SwingTime);
        // A child that looks at something else first still gets where it was going, but not into another place, such as the login.
        while (leadsIn && UI._GlobalExclusiveUI != null)
            yield return null;
        if (leadsIn && !ResourceManager.pLevelLoading)
            _Opened.Run();
        yield return Wait.Seconds(StaysOpen);
        Swing(_OpenAngle, 0);
        yield return Wait.Seconds(SwingTime);
        mIsOpen = false;
        mLettingOut = null;
    }

    private void Swing(float from, float to)
    {
        var closed = mClosed ??= Transform.LocalEuler;
        Tween.Tween.RotateLocalTo(
            Owner,
            closed + new Vector3(0, from, 0),
            closed + new Vector3(0, to, 0),
            new TweenParam(SwingTime, EaseType.EaseOutCubic)
        );
    }
}
