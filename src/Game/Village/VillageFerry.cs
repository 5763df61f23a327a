namespace DEZidaz;

using System.Collections;

/// <summary>Boat that takes the avatar for a trip round the bay.</summary>
public class VillageFerry : VillageBoat
{
    private const float HopTime = .45f;
    private const float HopHeight = .5f;

    /// <summary>Distance in meters from which the avatar can get into the sailing boat.</summary>
    private const float Reach = 2;

    /// <summary>Seat of the avatar, in the boat's local space.</summary>
    public Vector3 _Seat;

    /// <summary>Where the avatar gets out.</summary>
    public Transform? _Landing;

    private AvatarController? mPassenger;

    /// <summary>Sends the avatar to the boat, which it boards when it arrives.</summary>
    public override void OnActivate()
    {
        if (mPassenger != null)
            return;
        if (VillageChild.pFigure is not { } child)
        {
            base.OnActivate();
        }
        // While the boat sails on without the avatar, that has to follow it.
        else if (
            ReferenceEquals(child.pActivateObject, Owner)
            && (!pIsSailing || child.GetWayOnGround(transform.Position).Length() < Reach)
        )
        {
            StartRoutine(GetIn(child));
        }
        else
        {
            child.MoveTo(transform.Position, Owner);
            if (_Village != null)
                _Village.Watch(child.transform);
        }
    }

    protected override void Update()
    {
        // The trip pauses with the avatar, for example behind the notice of a lost connection.
        if (pIsSailing && mPassenger != null && AvAvatar.pState == AvatarState.PAUSED)
            return;
        base.Update();
        if (!pIsSailing || mPassenger == null)
            return;
        // The child has sent the avatar elsewhere, so it leaves the boat.
        if (AvAvatar.pState != AvatarState.NONE)
            mPassenger = null;
        else
        {
            mPassenger.transform.Position = transform.ToWorld(_Seat);
            mPassenger.transform.Rotation = pHeading;
        }
    }

    protected override void Moor()
    {
        base.Moor();
        if (mPassenger != null)
            StartRoutine(GetOut(mPassenger));
    }

    private IEnumerator GetIn(AvatarController child)
    {
        mPassenger = child;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        AvAvatar.pState = AvatarState.NONE;
        Show(child, "Jump");
        for (var time = 0f; time < HopTime; time += Clock.Delta, Hop(child, time, transform.ToWorld(_Seat)))
            yield return null;
        Show(child, "Sit");
        base.OnActivate();
    }

    private IEnumerator GetOut(AvatarController child)
    {
        Show(child, "Jump");
        if (_Landing != null)
            for (var time = 0f; time < HopTime; time += Clock.Delta, Hop(child, time, _Landing.Position))
                yield return null;
        mPassenger = null;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.PlayCannedAnim("Cheer");
        if (_Village != null)
            _Village.Watch(null);
    }

    private static void Show(AvatarController child, string state)
    {
        if (child.Get<Animator>() is not { } animator)
            return;
        animator.Set("bSwim", false);
        animator.Set("fSpeed", 0f);
        animator.Play(state);
    }

    /// <summary>Moves the avatar by one tick along a jump in an arc.</summary>
    private static void Hop(AvatarController child, float time, Vector3 goal)
    {
        var place = child.transform.Position;
        var left = Math.Max(HopTime - time, 0) / Clock.Delta + 1;
        var lift = HopHeight * Clock.Delta / HopTime * 4 * (1 - 2 * time / HopTime);
        child.transform.Position = place + (goal - place) / left + new Vector3(0, lift, 0);
    }
}
