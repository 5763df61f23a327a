namespace DEZidaz.Avatar;

/// <summary>Part of the class with the buttons that move the avatar: flights, rides, following a pet, and pathfinding.</summary>
public partial class AvatarPlayground
{
    private const string WingSuit = "DNAGauntlet/WingSuit";
    private const string Wings = "wardrobe/wing-butterfly";
    private const float PetSpeed = 2.8f;

    private AvatarTaxiController? mTaxi;
    private Companion? mMount;

    /// <summary>Puts on the flight suit, so that a jump from the tower brings the button that spreads the wings.</summary>
    private static void WearFlightSuit(AvatarController avatar)
    {
        var part = AvatarData.pPartSettings;
        AvatarData.SetStyleTexture(part.AVATAR_PART_HAND, WingSuit);
        AvatarData.SetGeometry(part.AVATAR_PART_BACK, Wings);
        AvatarData.RestoreCurrentPartCheckBundle(part.AVATAR_PART_BACK);
    }

    private static void Glide(AvatarController avatar)
    {
        AvAvatar.SetPosition(avatar.transform.Position + new Vector3(0, 8, 0));
        avatar.pVelocity = avatar.transform.Forward * 3;
        avatar.InitiateGliding();
    }

    private void Slide(AvatarController avatar) =>
        Ride(
            avatar,
            AvatarState.SLIDING,
            "Sit",
            5,
            new(-10, 6, 12),
            new(-6, 5.5f, 14),
            new(-2, 3.5f, 12),
            new(-4, 1.8f, 8),
            new(-8, .8f, 6),
            new(-8, .05f, 2)
        );

    private void RideZipLine(AvatarController avatar)
    {
        var from = new Vector3(11, 5.5f, -6);
        var to = new Vector3(11, 1.6f, 10);
        var handle = new SceneObject("Handle");
        handle.Transform.Position = from;
        AvAvatar.SetPosition(from);
        AvAvatar.SetParentTransform(handle.Transform);
        avatar.transform.LocalPosition = new Vector3(0, -1.5f, 0);
        avatar.transform.LocalRotation = Quaternion.Identity;
        Ride(avatar, AvatarState.ZIPLINE, "Fall", 5, from, to);
    }

    private void FlyFromCannon(AvatarController avatar)
    {
        var start = avatar.transform.Position;
        var ahead = avatar.transform.Forward;
        Ride(
            avatar,
            AvatarState.CANNON,
            "Fly",
            9,
            start,
            start + ahead * 3 + new Vector3(0, 3.5f, 0),
            start + ahead * 6 + new Vector3(0, 3.5f, 0),
            start + ahead * 9
        );
    }

    private void Ride(AvatarController avatar, AvatarState state, string pose, float speed, params Vector3[] way)
    {
        avatar.SetSpline(new Spline(way, null, null, false, true, true));
        avatar.Speed = speed;
        avatar.pEndSplineMessageObject = Owner;
        avatar.pState = state;
        AvAvatar.PlayAnim(pose, WrapMode.Loop);
    }

    /// <summary>Called at the end of a ride.</summary>
    private void OnSplineEnded() => CallLater(nameof(StandUp), 0);

    private void StandUp()
    {
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.PlayAnim("Idle", WrapMode.Loop);
    }

    /// <summary>Flies on a pet: the button for the wings speeds it up, and it lands once it is slow enough.</summary>
    private void FlyOnPet(AvatarController avatar)
    {
        if (mMount != null || _Shape == null)
            return;
        var pet = _Shape.Root.Copy(avatar._MainRoot!.Owner);
        pet.Transform.LocalPosition = new Vector3(0, -.35f, 0);
        Show(pet, "FlyForward");
        mMount = pet.Add<Companion>();
        mMount.pIsMounted = true;
        mMount.pAge = 4;
        mMount.pRunSpeed = 6;
        Companion.pCurrent = mMount;
        avatar.SetMounted(true);
        avatar.pFlyingGlidingMode = false;
        AvAvatar.pSubState = AvatarSubState.FLYING;
        avatar.SetFlyingState(FlyingState.TakeOff);
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, true);
    }

    private static void Show(SceneObject pet, string clip)
    {
        var clips = pet.GetBelow<ClipPlayer>() ?? pet.Add<ClipPlayer>();
        clips.Wrap = WrapMode.Loop;
        clips.Play(clip);
    }

    private void GetOff(AvatarController avatar, Companion mount)
    {
        Companion.pCurrent = null;
        Destroy(mount.Owner);
        mMount = null;
        avatar.SetMounted(false);
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        AvAvatar.pState = AvatarState.IDLE;
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, false);
    }

    /// <summary>Makes a pet run to the signpost, with the avatar kept close to it.</summary>
    private void FollowPet(AvatarController avatar)
    {
        if (mTaxi != null || _Shape == null || _Flag == null)
            return;
        var pet = _Shape.Root.Copy(avatar.transform.Position + avatar.transform.Right, avatar.transform.Rotation);
        mTaxi = pet.Add<AvatarTaxiController>();
        mTaxi._TargetObject = _Flag;
        mTaxi._DistanceConstraint = 2;
        Show(pet, "Run");
        avatar.MoveTo(_Flag.Transform.Position - 2 * Vector3.UnitZ);
    }

    private void LeadOn(AvatarController avatar)
    {
        if (mTaxi == null || _Flag == null)
            return;
        var goal = _Flag.Transform.Position - Vector3.UnitZ;
        mTaxi.Transform.Position = Maths.MoveTowards(mTaxi.Transform.Position, goal, PetSpeed * Clock.Delta);
        if (mTaxi.Transform.Position != goal)
            return;
        Destroy(mTaxi.Owner);
        mTaxi = null;
    }

    private void WalkByAgent(AvatarController avatar)
    {
        if (_Flag == null)
            return;
        if (avatar.Get<AvatarNavMeshAgent>() is not { } agent)
        {
            avatar.Owner.Add<NavigationAgent>().Speed = 2;
            agent = avatar.Owner.Add<AvatarNavMeshAgent>();
            agent.Enabled = false;
        }
        agent.pTargetPos = _Flag.Transform.Position - Vector3.UnitZ;
        agent.Enabled = true;
    }
}
