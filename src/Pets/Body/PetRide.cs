namespace DEZidaz.Pet;

/// <summary>
/// Buttons for mounting the grown pet, flying and dismounting. Hidden for pets that are too young or tired.
/// </summary>
public partial class PetRide : UI
{
    private const string DownIcon = "icon-arrow-down";

    /// <summary>
    /// Seconds in which a second tap on the same button is ignored, so that a double tap doesn't undo the first one.
    /// </summary>
    private const double DoubleTap = .5;

    /// <summary>Distance in meters at which the pet swims beside a child that has got off in deep water.</summary>
    private const float Beside = 1.25f;

    public UIButton m_BtnRide;
    public Sound? _Climb;

    /// <summary>
    /// The mounted pet. It hangs on the avatar, which survives scene changes, so it has to be destroyed explicitly.
    /// </summary>
    [Living]
    private RaisedPet? mRidden
    {
        get => field.OrNull();
        set;
    }

    private Sprite? mRideIcon;
    private UIWidget? mTapped;
    private double mTappedAt;

    [Living]
    private static AvatarController? Rider =>
        AvAvatar.pObject != null ? AvAvatar.pObject.Get<AvatarController>().OrNull() : null;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mRideIcon = m_BtnRide.pIconSprite;
        m_BtnRide.pVisible = false;
        if (m_BtnFly == null)
            return;
        mFlyIcon = m_BtnFly.pIconSprite;
        m_BtnFly.pVisible = false;
    }

    protected override void Update()
    {
        base.Update();
        if (mIsFlying && Rider is { } flier)
            WatchFlight(flier);
        // Dismount if the child takes the boat or sits down somewhere else.
        if (AvAvatar.pState == AvatarState.NONE && RaisedPetManager.pCurPetInstance is { pIsMounted: true } carrier)
            GetOff(carrier);
        m_BtnRide.pVisible =
            !mIsFlying
            && RaisedPetManager.pCurPetInstance is { mPetLoadDone: true } pet
            && Rider is { pIsWaiting: false }
            && AvAvatar.pState != AvatarState.NONE
            && (pet.pIsMounted || CanCarry(pet));
        if (m_BtnFly != null)
            m_BtnFly.pVisible = mIsFlying
                ? !mIsCalledDown
                : m_BtnRide.pVisible && RaisedPetManager.pCurPetInstance is { pIsMounted: true };
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var isSecond = widget == mTapped && Clock.Real - mTappedAt < DoubleTap;
        (mTapped, mTappedAt) = (widget, Clock.Real);
        if (isSecond || RaisedPetManager.pCurPetInstance is not { } pet || Rider is not { } rider)
            return;
        if (widget == m_BtnFly && pet.pIsMounted)
        {
            _Climb?.Play();
            if (!mIsFlying)
                TakeOff(rider);
            else if (!mIsCalledDown)
                CallDown(rider);
        }
        if (widget != m_BtnRide || mIsFlying)
            return;
        _Climb?.Play();
        if (pet.pIsMounted)
        {
            GetOff(pet);
            return;
        }
        pet.SetCanBePetted(false);
        pet.Mount(rider.Owner, null);
        mRidden = pet;
        m_BtnRide.pIconSprite = Library.Load<Sprite>(DownIcon);
    }

    /// <summary>The avatar moves on to the next scene, where its pet is created again.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Stage.IsClosing)
            return;
        if (mIsFlying)
        {
            AvAvatar.pSubState = AvatarSubState.NORMAL;
            ObjectClickable.pGlobalActive = true;
        }
        if (mRidden is not { } pet)
            return;
        if (pet.pIsMounted && Rider is { } rider)
            rider.SetMounted(false);
        Destroy(pet.Owner);
    }

    private static bool CanCarry(RaisedPet pet) =>
        pet.pData is { pStage: RaisedPetStage.ADULT, pIsSleeping: false } && !pet.HasMood(Character_Mood.tired);

    private void GetOff(RaisedPet pet)
    {
        if (Rider is { } rider)
        {
            rider.SetMounted(false);
            pet.OnFlyDismount(rider.Owner);
            var place = rider.transform;
            // In deep water there is no ground for the pet, which would be left at the beach: it swims beside the child.
            if (pet.mAvatarTarget.OrNull() is { } goal && Vector3.Distance(goal.Position, place.Position) > 2 * Beside)
                goal.Position = place.Position + place.Right * Beside;
            pet.MoveToAvatar(true);
        }
        m_BtnRide.pIconSprite = mRideIcon;
    }
}
