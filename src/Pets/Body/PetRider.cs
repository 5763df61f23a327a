/*
 * Joins a pet to an avatar, poses the two while they ride, and parts them again. GetOn stores the
 * controller, finds the bones and hangs the pet on the avatar's flying bone. From then on GoOn
 * picks the pet's animation from the rider's movement, and TakeSeat moves the rider's root bone to
 * the seat once the bones are posed. GetOff resets those bones, detaches the pet and lets it
 * follow again.
 */
namespace DEZidaz.Pet;

/// <summary>
/// Mounting: the pet is parented to the avatar, which moves both, and the rider's body is placed on the pet's seat.
/// </summary>
internal sealed class PetRider(RaisedPet pet)
{
    // In meters per second: below these speeds a pet stands, or hovers.
    private const float Standing = .1f;
    /// <summary>
    /// Ten times the limit on the ground: at .5 a pet on land walks, while one in the air flutters.
    /// </summary>
    private const float Hovering = 1;
    private const string StandingClip = "IdleStand";

    /// <summary>
    /// Set by GetOn and kept after GetOff, so that TakeSeat can still reset the root of a rider who
    /// is no longer mounted.
    /// </summary>
    [Living]
    public AvatarController? Controller
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>
    /// While this is null, TakeSeat leaves the rider's root where the animation put it.
    /// </summary>
    public Transform? Seat { get; private set; }

    /// <summary>The avatar's bone that a ridden pet is attached to; it banks in flight.</summary>
    public Transform? FlyBone { get; private set; }

    /// <summary>Root bone of the rider.</summary>
    public Transform? Root { get; private set; }

    public Transform? PetRoot { get; private set; }

    /// <summary>
    /// Runs on mounting and on dismounting, so the bones are looked up afresh each time. Without a
    /// controller, Root keeps its last value.
    /// </summary>
    public void FindBones()
    {
        Seat = Utilities.FindChildTransform(pet.Owner, pet._Bone_Seat);
        PetRoot = pet.Owner.FindChild(pet._RootBone) is { } root ? root.Transform : null;
        if (Controller is { } controller)
            Root = controller._MainRoot;
    }

    public void GetOn(SceneObject avatar, SceneObject? listener)
    {
        Controller = avatar.Get<AvatarController>();
        if (Controller is { } controller)
        {
            // A swimmer's tail is put away before mounting.
            if (controller.pSubState == AvatarSubState.SWIMMING)
                AvatarData.UseTail(controller.GetInstanceInfo(), false);
            controller.SetMounted(true);
            FlyBone = controller._FlyingBone;
        }
        pet._ActionDoneMessageObject = listener;
        pet.pIsMounted = true;
        // Has to come after Controller is set, because Root is taken from it.
        FindBones();
        // Following stops before the pet is hung on the avatar; otherwise it would try to walk
        // after its own parent.
        pet.SetFollowAvatar(false);
        Hang();
        // Pet and avatar overlap from now on, so their colliders must not push each other apart.
        // The petting parts below have colliders of their own and need the same.
        Ignore(avatar, pet.pClickCollider);
        pet.SetState(Character_State.attached);
        foreach (var part in pet.mPettingBones)
            if (part != null && part.IsActive)
                Ignore(avatar, part.Get<Collider>());
        if (Controller is { } rider && pet.pTypeInfo is { } type)
            rider.SetFlyAnimPrefix(type._Name);
    }

    /// <summary>Dismounts; the avatar moves on by itself.</summary>
    public void GetOff(SceneObject avatar)
    {
        pet.pIsMounted = false;
        FindBones();
        PutBack(Root);
        PutBack(FlyBone);
        PutBack(PetRoot);
        // The bone may be banked, so the pet is detached first and then levelled.
        pet.Owner.SetParent(null);
        pet.ResetOrientationToHorizontal();
        pet.SetFollowAvatar(true);
        pet.SetAvatar(avatar.Transform, true, true);
        // Stops and unmounts the avatars of others; for the current player this method leaves the
        // controller alone.
        if (!AvAvatar.IsCurrentPlayer(avatar) && avatar.Get<AvatarController>() is { } controller)
        {
            controller.pState = AvatarState.IDLE;
            controller.pSubState = AvatarSubState.NORMAL;
            controller.pVelocity = default;
            controller.SetMounted(false);
        }
        pet.SetState(Character_State.idle);
    }

    /// <summary>Called after the animation, when all bones are posed: puts the rider on the seat.</summary>
    public void TakeSeat()
    {
        if (Controller is not { pPlayerMounted: true })
        {
            PutBack(Root);
        }
        else if (pet.pIsMounted && Seat != null && FlyBone != null && PetRoot != null)
        {
            // The seat belongs to the pet, so the pet must be in place before the rider's root is
            // put there.
            Hang();
            if (Root != null)
                Root.TakePlaceOf(Seat);
        }
    }

    /// <summary>Called every tick: keeps the pet below its rider and plays the matching animation.</summary>
    public void GoOn()
    {
        if (!pet.pIsMounted || pet.Owner.Parent == null)
            return;
        // Cancels any drift from the parent bone since the last tick.
        pet.transform.ResetPlace();
        if (Controller is { } rider && pet.mState == Character_State.attached)
            ShowRide(rider);
    }

    /// <summary>
    /// Air is tested before water and water before land, so a rider falling into water still gets a
    /// flying animation.
    /// </summary>
    private void ShowRide(AvatarController rider)
    {
        var speed = rider.pVelocity.Length();
        if (rider.IsFlyingOrGliding() || rider.pState == AvatarState.FALLING)
        {
            Keep(speed > Hovering ? pet.GetFlyAnim() : pet.GetFlutterAnim());
            return;
        }
        if (pet.pWaterObject != null || rider.pSubState == AvatarSubState.SWIMMING)
        {
            Keep(pet._AnimNameSwimRidden);
            return;
        }
        // Walking starts no clip: its name is noted, so that a later Keep sees a change, and the
        // animator gets the speed as a share. With a _MaxRunSpeed of 6, a speed of 3 gives .5.
        if (speed < Standing)
            Keep(StandingClip);
        else
            pet.mLastAnimName = pet._AnimNameWalk;
        if (pet.pAnimator is { } animator)
            animator.SetFloat(Character.SpeedParameter, speed < Standing ? 0 : speed / pet._MaxRunSpeed);
    }

    /// <summary>
    /// Does nothing if the clip is already the last one; without this check it would restart at
    /// each tick.
    /// </summary>
    private void Keep(string clip)
    {
        if (pet.mLastAnimName == clip)
            return;
        pet.StandStill();
        pet.PlayAnim(clip, -1, 1, 0);
    }

    private void Hang()
    {
        if (FlyBone == null)
            return;
        pet.Owner.SetParent(FlyBone.Owner);
        // The place is relative to the parent, so it is reset after the parent is set.
        pet.transform.ResetPlace();
    }

    /// <summary>
    /// Does nothing if either side has no collider.
    /// </summary>
    private static void Ignore(SceneObject avatar, Collider? part)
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
