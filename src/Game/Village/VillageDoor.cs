namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Clickable door or sign that lets the child into a level or a screen; a door swings open first.</summary>
public class VillageDoor : ObjectClickable
{
    private const float SwingTime = .35f;
    private const float StaysOpen = 2;
    private const float Near = .6f;

    /// <summary>Angle of the open door about its hinge, in degrees.</summary>
    public float _OpenAngle = 80;

    /// <summary>The part that swings open; the object itself if null.</summary>
    public Transform? _Leaf;
    public Sound? _SwingSound;

    /// <summary>Where the avatar stands in front of the door, and where it appears when it comes back.</summary>
    public Transform? _Spot;

    /// <summary>Calls to make once the door is open, unless a level is being loaded.</summary>
    public CallList _Opened;

    private bool mIsOpen;

    /// <summary>Euler angles of the closed door, remembered when it first opens.</summary>
    private Vector3? mClosed;

    /// <summary>Coroutine that lets the avatar out. A tap interrupts it, so that the child can go back in at once.</summary>
    private Routine? mLettingOut;

    /// <summary>
    /// Casts a ray, to which figures are transparent. Returns the door that it hits, or null if something else is in the way.
    /// </summary>
    public static VillageDoor? Find(Ray look)
    {
        foreach (var hit in PhysicsWorld.RayAll(look))
            if (hit.Collider.Get<VillageFigure>() == null)
                return hit.Collider.Get<VillageDoor>();
        return null;
    }

    /// <summary>Sends the avatar to the door, which opens when it arrives; a second tap opens the door at once.</summary>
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

    /// <summary>Opens the door for the avatar to come out.</summary>
    public void LetOut()
    {
        if (!mIsOpen)
            mLettingOut = StartRoutine(Open(false));
    }

    private bool SendChild()
    {
        // A flying avatar doesn't walk to the door, which opens without it.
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
        // If the child has opened a modal screen in the meantime, this waits until it is closed, and gives up if another level is loading.
        while (leadsIn && UI._GlobalExclusiveUI != null)
            yield return null;
        if (leadsIn && !ResourceManager.pLevelLoading)
        {
            Stage.FindFirst<VillageManager>()?.Learn(this);
            _Opened.Run();
        }
        yield return Wait.Seconds(StaysOpen);
        Swing(_OpenAngle, 0);
        yield return Wait.Seconds(SwingTime);
        mIsOpen = false;
        mLettingOut = null;
    }

    private void Swing(float from, float to)
    {
        var leaf = _Leaf.OrNull() ?? Transform;
        var closed = mClosed ??= leaf.LocalEuler;
        Tween.Tween.RotateLocalTo(
            leaf.Owner,
            closed + new Vector3(0, from, 0),
            closed + new Vector3(0, to, 0),
            new TweenParam(SwingTime, EaseType.EaseOutCubic)
        );
    }
}
