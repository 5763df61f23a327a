namespace DEZidaz.Avatar;

/// <summary>
/// Lets an avatar glide on the wings of a flight suit, from take-off to landing, and updates the buttons that spread the wings and take
/// them off.
/// </summary>
internal sealed class Glider(AvatarController figure, Flight flight)
{
    /// <summary>Age from which on a pet can't be used to glide.</summary>
    private const int GrownUp = 3;
    private const float Leap = 2;

    private GlidePose? mPose;

    /// <summary>Seconds for which the suit can still be taken off.</summary>
    private float mRemovalLeft;
    private bool mHasJustLanded;
    private bool mLeavesPet;

    public bool IsLying => mPose != null;

    /// <summary>Flight suits that fit the child.</summary>
    public FlightSuits Suits =>
        field ??= new FlightSuits(
            figure._FlightSuitCategoryIDs,
            figure._LastEquippedFlightSuitKey,
            AvatarData.pInstanceInfo.mInstance == null ? ""
                : AvatarData.GetGender() == Gender.Male ? "M"
                : "F"
        );

    public void Begin()
    {
        var pet = Companion.pCurrent;
        mLeavesPet = pet != null && figure.pPlayerMounted;
        if (mLeavesPet)
            pet!.OnFlyDismount(figure.Owner);
        mHasJustLanded = false;
        flight.HasOwnWings = true;
        AvAvatar.pState = AvatarState.MOVING;
        AvAvatar.pSubState = AvatarSubState.GLIDING;
        OfferWings(false);
        mPose?.End(figure.Owner);
        mPose = new GlidePose(figure.Owner, figure._MainRoot, figure._GlidingFxData, figure._ApplyGlideFxOnDive);
        Spread();
        // From the back of a grown-up pet, the avatar flies on under power.
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, !flight.IsGliding);
        if (mLeavesPet)
            figure.SetMounted(false);
        mLeavesPet = false;
        TellPet(true);
    }

    public void Spread()
    {
        if (!figure.pIsPlayer || AvAvatar.pLevelState == AvatarLevelState.FLIGHTSCHOOL)
            return;
        flight.IsGliding = !(figure.pPlayerMounted && Companion.pCurrent is { pAge: >= GrownUp });
        flight.FlapLeft = 0;
        flight.BoostLeft = 0;
        figure.SetFlyingState(FlyingState.TakeOffGliding);
    }

    public void TakeOff()
    {
        figure.pVelocity += Vector3.UnitY * (mLeavesPet ? figure._GlidingTakeOffSpeed : Leap);
        flight.TakeOffGliding(figure.pVelocity, figure._GlideTakeOffTimer);
        var isSeenFromNose = AvAvatar.pLevelState is AvatarLevelState.RACING or AvatarLevelState.FLIGHTSCHOOL;
        figure.SetFlyingAvatarCamParams(null, isSeenFromNose ? figure._FlyingBone : null);
    }

    public void Show()
    {
        if (flight.HasOwnWings)
            mPose?.Show(flight, figure._GlidingAngle);
    }

    public void Land()
    {
        mHasJustLanded = true;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        OfferWings(false);
        End();
        figure.SetFlyingState(FlyingState.Grounded);
    }

    /// <summary>Ends the glide after a landing, or if the avatar moves on in another way, and makes it stand upright.</summary>
    public void End()
    {
        flight.HasOwnWings = false;
        mPose?.End(figure.Owner);
        mPose = null;
        TellPet(false);
    }

    /// <summary>True if the avatar wears a flight suit, or if it rides and a suit is known.</summary>
    public bool CanGlide()
    {
        if (FlightSuits.IsWorn)
            return true;
        if (figure.pPlayerMounted && Suits.Last == null)
            Suits.Choose(null);
        return figure.pPlayerMounted && Suits.Last != null;
    }

    public bool IsHighEnough()
    {
        var place = figure.transform.Position;
        return place.Y - Utilities.GetGroundHeight(place, float.PositiveInfinity) > figure._GlideModeAutoHeight;
    }

    public void UpdateButtons()
    {
        if (AvAvatar.pLevelState != AvatarLevelState.RACING)
        {
            var isInAir = figure.pState == AvatarState.FALLING || figure.pSubState == AvatarSubState.FLYING;
            var canSoar = isInAir && figure.pCanGlide && CanGlide() && IsHighEnough();
            if (canSoar != IsShown("Soar"))
                OfferWings(canSoar);
            if (canSoar && ZVInput.GetButtonDown("Soar"))
                figure.InitiateGliding();
        }
        UpdateRemoval();
    }

    public void OfferWings(bool isOffered)
    {
        if (!figure.pIsPlayer)
            return;
        ZVInput.pInstance.EnableInputType("Soar", InputType.BUTTONS, isOffered);
        if (isOffered && IsShown("Remove"))
            mRemovalLeft = 0;
    }

    public static void OfferRemoval(bool isOffered) =>
        ZVInput.pInstance.EnableInputType("Remove", InputType.BUTTONS, isOffered);

    /// <summary>Updates the button that takes off the suit, which is shown for a while after a glide.</summary>
    public void UpdateRemoval()
    {
        if (mHasJustLanded)
        {
            mHasJustLanded = false;
            mRemovalLeft = figure._RemoveButtonTimer;
        }
        if (figure.IsFlyingOrGliding())
            mRemovalLeft = 0;
        var isOffered = mRemovalLeft > 0 && figure.pCanGlide;
        if (isOffered)
            mRemovalLeft -= Clock.Delta;
        if (ZVInput.GetButtonUp("Remove"))
        {
            mRemovalLeft = 0;
            isOffered = false;
        }
        if (isOffered != IsShown("Remove"))
            OfferRemoval(isOffered);
    }

    private static bool IsShown(string button) => ZVInput.pInstance.GetInputTypeState(button, InputType.BUTTONS);

    private static void TellPet(bool isGliding)
    {
        if (Companion.pCurrent is not { } pet)
            return;
        pet.pIsFlying = isGliding;
        pet.SetClickableActive(!isGliding);
    }
}
