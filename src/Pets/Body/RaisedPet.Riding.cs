/*
 * Joins pet and rider while the pet is ridden, and parts them again. Mount parents the pet to the
 * avatar's flying bone and sets the attached state; from then on StayOnRider keeps it in place
 * there and chooses its clip from the rider's velocity and state. LateUpdate brings the rider's
 * root bone onto the seat bone. OnFlyDismount undoes this, and both ends share the bones that
 * CacheMountBones looks up.
 */
namespace DEZidaz.Pet;

/// <summary>Grown up, it carries its rider: the pet hangs on the avatar, which moves them both, and the rider's body sits on its back.</summary>
public partial class RaisedPet
{
    // Metres a second, below which it stands, or hovers.
    private const float Standing = .1f;
    private const float Hovering = 1;
    private const string StandingClip = "IdleStand";

    public string _Bone_Seat = "AvatarConstraint_J";
    public string _RootBone = "MainRoot";

    [NotInScene]
    public int mFlySkillLevel;

    [NotInScene]
    public Transform? mSeatBone;

    /// <summary>What the pet hangs on while it is ridden; it leans as the flight does.</summary>
    [NotInScene]
    public Transform? mAvatarFlyBone;

    [NotInScene]
    public Transform? mAvatarRootBone;

    [NotInScene]
    public Transform? mWyrmlingRootBone;

    [Living]
    public AvatarController? mAvatarController
    {
        get => field.OrNull();
        private set;
    }

    public void Mount(SceneObject inAvatar, SceneObject? inMessageObject)
    {
        mAvatarController = inAvatar.Get<AvatarController>();
        if (mAvatarController is { } controller)
        {
            if (controller.pSubState == AvatarSubState.SWIMMING)
                AvatarData.UseTail(controller.GetInstanceInfo(), false);
            controller.SetMounted(true);
            mAvatarFlyBone = controller._FlyingBone;
        }
        _ActionDoneMessageObject = inMessageObject;
        pIsMounted = true;
        // Needs mAvatarController, set above, for the rider's root bone; HangOnRider in turn needs
        // the flying bone taken from the same controller.
        CacheMountBones();
        SetFollowAvatar(false);
        HangOnRider();
        // Pet and rider now share one place, so their colliders would push each other apart if the
        // physics didn't ignore the pair.
        IgnoreRider(inAvatar, pClickCollider);
        SetState(Character_State.attached);
        foreach (var part in mPettingBones)
            if (part != null && part.IsActive)
                IgnoreRider(inAvatar, part.Get<Collider>());
        if (mAvatarController is { } rider && pTypeInfo is { } type)
            rider.SetFlyAnimPrefix(type._Name);
    }

    /// <summary>The rider goes on by itself.</summary>
    public override void OnFlyDismount(SceneObject inAvatar)
    {
        // Once this is false, StayOnRider and LateUpdate no longer hold the two together.
        pIsMounted = false;
        CacheMountBones();
        foreach (var bone in new[] { mAvatarRootBone, mAvatarFlyBone, mWyrmlingRootBone })
            PutBack(bone);
        Owner.SetParent(null);
        ResetOrientationToHorizontal();
        SetFollowAvatar(true);
        SetAvatar(inAvatar.Transform, true, true);
        // The current player's controller is left alone here; another player's avatar is set to
        // idle, with no velocity, and unmounted.
        if (!AvAvatar.IsCurrentPlayer(inAvatar) && inAvatar.Get<AvatarController>() is { } controller)
        {
            controller.pState = AvatarState.IDLE;
            controller.pSubState = AvatarSubState.NORMAL;
            controller.pVelocity = default;
            controller.SetMounted(false);
        }
        SetState(Character_State.idle);
    }

    public void CacheMountBones()
    {
        mSeatBone = Utilities.FindChildTransform(Owner, _Bone_Seat);
        mWyrmlingRootBone = Owner.FindChild(_RootBone) is { } root ? root.Transform : null;
        if (mAvatarController is { } controller)
            mAvatarRootBone = controller._MainRoot;
    }

    public override string GetFlutterAnim() => mFlySkillLevel < FlyingLevel ? "Flutter01" : "Flutter02";

    public override string GetFlyAnim() => mFlySkillLevel < FlyingLevel ? "FlyBegin" : "Fly";

    /// <summary>All bones have their poses by now: the rider comes onto the seat.</summary>
    protected override void LateUpdate()
    {
        // Also true without a controller; the rider's root bone, if one is known, is then put back
        // in each late update.
        if (mAvatarController is not { pPlayerMounted: true })
        {
            PutBack(mAvatarRootBone);
        }
        else if (pIsMounted && mSeatBone != null && mAvatarFlyBone != null && mWyrmlingRootBone != null)
        {
            // The pet is placed first because the seat is part of its body: the rider must take
            // the place the seat has in this frame.
            HangOnRider();
            if (mAvatarRootBone != null)
                mAvatarRootBone.TakePlaceOf(mSeatBone);
        }
        base.LateUpdate();
    }

    private void StayOnRider()
    {
        if (!pIsMounted || Owner.Parent == null)
            return;
        transform.ResetPlace();
        if (mAvatarController is { } rider && mState == Character_State.attached)
            ShowRide(rider);
    }

    /// <summary>Stands, walks, runs, swims or flies as its rider goes.</summary>
    private void ShowRide(AvatarController rider)
    {
        var speed = rider.pVelocity.Length();
        // Flight is asked before water and ground. At exactly 1 metre a second it still flutters;
        // only above that does it take the flying clip.
        if (rider.IsFlyingOrGliding() || rider.pState == AvatarState.FALLING)
        {
            Keep(speed > Hovering ? GetFlyAnim() : GetFlutterAnim());
            return;
        }
        if (pWaterObject != null)
        {
            Keep(_AnimNameSwim);
            return;
        }
        // With _MaxRunSpeed at 8, a rider at 0.05 stands and sends 0, while one at 4 sends 0.5.
        // Walking starts no clip here: it only notes the walk's name, so that Keep plays the
        // standing clip anew at the next stop.
        if (speed < Standing)
            Keep(StandingClip);
        else
            mLastAnimName = _AnimNameWalk;
        if (pAnimator is { } animator)
            animator.SetFloat(SpeedParameter, speed < Standing ? 0 : speed / _MaxRunSpeed);
    }

    private void Keep(string clip)
    {
        // ShowRide asks for the same clip again and again; without this test it would start over
        // each time.
        if (mLastAnimName == clip)
            return;
        StandStill();
        PlayAnim(clip, -1, 1, 0);
    }

    private void HangOnRider()
    {
        if (mAvatarFlyBone == null)
            return;
        Owner.SetParent(mAvatarFlyBone.Owner);
        transform.ResetPlace();
    }

    private static void IgnoreRider(SceneObject avatar, Collider? part)
    {
        if (part != null && avatar.Get<Collider>() is { } body)
            PhysicsWorld.Ignore(body, part);
    }

    private static void PutBack(Transform? bone)
    {
        if (bone != null)
            bone.ResetPlace();
    }
}
