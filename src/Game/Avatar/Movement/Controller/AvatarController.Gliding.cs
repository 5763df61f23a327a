namespace DEZidaz.Avatar;

/// <summary>Glides on the wings of a flight suit, and shows the buttons that spread them and take them off.</summary>
public partial class AvatarController
{
    /// <summary>The age of pets on which nobody glides.</summary>
    private const int GrownUp = 3;

    public float _GlidingTakeOffSpeed = 20;
    public float _GlideTakeOffTimer = .5f;
    public float _GlideModeAutoHeight = 2;

    /// <summary>Degrees that a glider lies forward.</summary>
    public int _GlidingAngle = 60;

    /// <summary>Seconds after a glide in which the suit can be taken off.</summary>
    public float _RemoveButtonTimer = 10;

    public FxData[] _GlidingFxData;
    public bool _ApplyGlideFxOnDive;
    public int _FlightSuitCategoryIDs = 228;
    public string _LastEquippedFlightSuitKey = "LEFS";
    private GlidePose? mGlidePose;
    private float mGlideEndTime;
    private bool mWasPlayerGliding;
    private bool mWasPlayerMounted;

    /// <summary>An effect at a glider's bone.</summary>
    [SceneRecord]
    public class FxData
    {
        public Template? _Fx;
        public Transform? _Bone;
        public Vector3 _Offset;
    }

    /// <summary>Flies on its own wings.</summary>
    public bool pIsPlayerGliding
    {
        get => mFlight.HasOwnWings;
        set => mFlight.HasOwnWings = value;
    }

    private FlightSuits pSuits =>
        field ??= new FlightSuits(_FlightSuitCategoryIDs, _LastEquippedFlightSuitKey, mGender);

    public void InitiateGliding()
    {
        var pet = Companion.pCurrent;
        mWasPlayerMounted = pet != null && pPlayerMounted;
        if (mWasPlayerMounted)
            pet!.OnFlyDismount(Owner);
        mWasPlayerGliding = false;
        pIsPlayerGliding = true;
        mRefreshFlightData = true;
        AvAvatar.pState = AvatarState.MOVING;
        AvAvatar.pSubState = AvatarSubState.GLIDING;
        ShowSoarButton(false);
        mGlidePose?.End(Owner);
        mGlidePose = new GlidePose(Owner, _MainRoot, _GlidingFxData, _ApplyGlideFxOnDive);
        UpdateGliding();
        // From a grown pet's back it flies on under power.
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, !pFlyingGlidingMode);
        if (mWasPlayerMounted)
            SetMounted(false);
        mWasPlayerMounted = false;
        TellPetOfGlide(true);
    }

    public void UpdateGliding()
    {
        if (!pIsPlayer || AvAvatar.pLevelState == AvatarLevelState.FLIGHTSCHOOL)
            return;
        pFlyingGlidingMode = !(pPlayerMounted && Companion.pCurrent is { pAge: >= GrownUp });
        pFlyingFlapCooldownTimer = 0;
        pFlyingBoostTimer = 0;
        SetFlyingState(FlyingState.TakeOffGliding);
    }

    public void OnGlideEnd()
    {
        mGlidePose?.End(Owner);
        mGlidePose = null;
        TellPetOfGlide(false);
    }

    public void OnGlideLanding()
    {
        pIsPlayerGliding = false;
        mWasPlayerGliding = true;
        AvAvatar.pState = AvatarState.IDLE;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        ShowSoarButton(false);
        OnGlideEnd();
        SetFlyingState(FlyingState.Grounded);
    }

    public bool AboveGlideModeHeight() =>
        transform.Position.Y - Utilities.GetGroundHeight(transform.Position, float.PositiveInfinity)
        > _GlideModeAutoHeight;

    public void ShowSoarButton(bool inShow)
    {
        if (!pIsPlayer)
            return;
        ZVInput.pInstance.EnableInputType("Soar", InputType.BUTTONS, inShow);
        if (inShow && IsButtonShown("Remove"))
            mGlideEndTime = 0;
    }

    public void EnableRemoveButton(bool inEnable) =>
        ZVInput.pInstance.EnableInputType("Remove", InputType.BUTTONS, inEnable);

    /// <summary>After a glide the suit can be taken off for a while.</summary>
    public void ProcessRemoveButton()
    {
        if (mWasPlayerGliding)
        {
            mWasPlayerGliding = false;
            mGlideEndTime = _RemoveButtonTimer;
        }
        if (IsFlyingOrGliding())
            mGlideEndTime = 0;
        var isOffered = mGlideEndTime > 0 && pCanGlide;
        if (isOffered)
            mGlideEndTime -= Clock.Delta;
        if (ZVInput.GetButtonUp("Remove"))
        {
            mGlideEndTime = 0;
            isOffered = false;
        }
        if (isOffered != IsButtonShown("Remove"))
            EnableRemoveButton(isOffered);
    }

    public bool IsFlightSuitEquipped() => FlightSuits.IsWorn;

    /// <summary>With a suit on, or from a pet's back once a suit is known.</summary>
    public bool IsAllowedToGlide()
    {
        if (IsFlightSuitEquipped())
            return true;
        if (pPlayerMounted && pSuits.Last == null)
            SetLastEquippedFlightSuit(null);
        return pPlayerMounted && pSuits.Last != null;
    }

    public void SetWingsShown(bool inShown) => FlightSuits.ShowWings(transform, inShown);

    public void GetFlightSuitItems() => pSuits.AskStore();

    public void OnStoreLoaded(StoreData? inStore) => pSuits.Look(inStore);

    /// <summary>The remembered suit if the child still has it, else that of the store.</summary>
    public ItemData? GetLastUsedFlightSuit() => pSuits.Find();

    /// <summary>Without an item it remembers by itself.</summary>
    public void SetLastEquippedFlightSuit(ItemData? inItem) => pSuits.Choose(inItem);

    public void SetLastUsedFlightSuitInAttribute() => pSuits.Remember();

    private void UpdateFlightButtons()
    {
        if (AvAvatar.pLevelState != AvatarLevelState.RACING)
        {
            var canSoar =
                (mState == AvatarState.FALLING || mSubState == AvatarSubState.FLYING)
                && pCanGlide
                && IsAllowedToGlide()
                && AboveGlideModeHeight();
            if (canSoar != IsButtonShown("Soar"))
                ShowSoarButton(canSoar);
            if (canSoar && ZVInput.GetButtonDown("Soar"))
                InitiateGliding();
        }
        ProcessRemoveButton();
    }

    private static bool IsButtonShown(string input) => ZVInput.pInstance.GetInputTypeState(input, InputType.BUTTONS);

    private static void TellPetOfGlide(bool isGliding)
    {
        if (Companion.pCurrent is not { } pet)
            return;
        pet.pIsFlying = isGliding;
        pet.SetClickableActive(!isGliding);
    }
}
