namespace DEZidaz.Avatar;

/// <summary>
/// Part of the class with the public operations for flights, glides and flight suits, which are implemented by <see cref="Flyer"/>,
/// <see cref="Glider"/> and <see cref="FlightSuits"/>.
/// </summary>
public partial class AvatarController
{
    private float mFlyingPositionBoost;

    public delegate void PetFlyingStateChanged(FlyingState inState);

    public event PetFlyingStateChanged? OnPetFlyingStateChanged;

    /// <summary>Flight record, with the modifiers of worn items. Reading returns the working record, not a copy.</summary>
    public AvatarFlyingData? pFlyingData
    {
        get => mFlight.Data;
        set
        {
            mRecords.ReplaceFlight(value);
            _BonusMaxSpeedWithBoost = mOriginalBonusMaxSpeedWithBoost;
        }
    }

    public float pFlyingRoll
    {
        get => mFlight.Roll;
        set => mFlight.Roll = value;
    }
    public float pFlyingPitch
    {
        get => mFlight.Pitch;
        set => mFlight.Pitch = value;
    }
    public float pFlightSpeed
    {
        get => mFlight.Speed;
        set => mFlight.Speed = value;
    }
    public float pFlyingBoostTimer
    {
        get => mFlight.BoostLeft;
        set => mFlight.BoostLeft = value;
    }

    /// <summary>Speed bonus by position, which applies only in races.</summary>
    public float pFlyingPositionBoost
    {
        get => AvAvatar.pLevelState == AvatarLevelState.RACING ? mFlyingPositionBoost : 0;
        set => mFlyingPositionBoost = value;
    }
    public Transform? pFlyingRotationPivot { get; set; }
    public float pMaxFlightSpeed => mFlight.MaxSpeed;
    public bool pIsBraking => mFlight.IsBraking;

    public float pGlideModeSpeedMultiplier { get; set; } = 1;

    /// <summary>True if the avatar sinks like a glider.</summary>
    public bool pFlyingGlidingMode
    {
        get => mFlight.IsGliding;
        set => mFlight.IsGliding = value;
    }

    /// <summary>True while the avatar flies on its own wings.</summary>
    public bool pIsPlayerGliding
    {
        get => mFlight.HasOwnWings;
        set => mFlight.HasOwnWings = value;
    }

    public float pFlyingFlapCooldownTimer
    {
        get => mFlight.FlapLeft;
        set => mFlight.FlapLeft = value;
    }
    public float pFlyTakeOffTimer
    {
        get => mFlight.TakeOffLeft;
        set => mFlight.TakeOffLeft = value;
    }

    public bool IsFlyingOrGliding() => mSubState is AvatarSubState.FLYING or AvatarSubState.GLIDING;

    public void SetFlyingState(FlyingState inState)
    {
        OnPetFlyingStateChanged?.Invoke(inState);
        mFlyer.Enter(inState);
    }

    /// <summary>Called when the pet's collider hits something. Returns true if the hit counts.</summary>
    public bool CheckCollision(Collider inOwn, Collider inOther) => mFlyer.Hit(inOwn.Transform.Position, inOther);

    public void InitiateGliding()
    {
        mRecords.OutdateFlight();
        mGlider.Begin();
    }

    /// <summary>Remembers a flight suit. If null, looks up the last one.</summary>
    public void SetLastEquippedFlightSuit(ItemData? inItem) => mGlider.Suits.Choose(inItem);

    public bool IsFlyingHover() => mFlight.Phase == FlyingState.Hover;

    public void SetFlyingHover(bool inHover) => SetFlyingState(inHover ? FlyingState.Hover : FlyingState.Normal);

    /// <summary>Simulates one tick in the air; both axes range from -1 to 1.</summary>
    public void UpdateFlying(float inHorizontal, float inVertical) => mFlyer.Fly(inHorizontal, inVertical);

    public void UpdateFlyingControl(float inHorizontal, float inVertical) => mFlyer.Steer(inHorizontal, inVertical);

    /// <summary>Looks for obstacles ahead and to both sides; the side is -1 for left, 1 for right and 0 for straight ahead.</summary>
    public bool DidCollide(Vector3 inPosition, out Vector3 outPoint, out int outSide) =>
        mFlyer.Look(inPosition, out outPoint, out outSide);

    public void ProcessOnLand() => mFlyer.Land();

    /// <summary>Makes the avatar brake until the next take-off.</summary>
    public void StopFlying()
    {
        mFlight.Phase = FlyingState.Normal;
        mForceBraking = true;
    }

    public void UpdateGliding() => mGlider.Spread();

    public void OnGlideEnd() => mGlider.End();

    public void OnGlideLanding() => mGlider.Land();

    public bool AboveGlideModeHeight() => mGlider.IsHighEnough();

    public bool IsAllowedToGlide() => mGlider.CanGlide();

    public void ShowSoarButton(bool inShow) => mGlider.OfferWings(inShow);

    public void EnableRemoveButton(bool inEnable) => Glider.OfferRemoval(inEnable);

    public void ProcessRemoveButton() => mGlider.UpdateRemoval();

    public void OnAllItemsDownloaded() => InitiateGliding();

    public void EnterGlideSubState()
    {
        mVelocity = default;
        if (pIsPlayer)
            AvAvatar.SetUIActive(false);
        SetWingsShown(true);
    }

    public bool IsFlightSuitEquipped() => FlightSuits.IsWorn;

    public void SetWingsShown(bool inShown) => FlightSuits.ShowWings(transform, inShown);

    public void GetFlightSuitItems() => mGlider.Suits.AskStore();

    public void OnStoreLoaded(StoreData? inStore) => mGlider.Suits.Look(inStore);

    /// <summary>Returns the remembered suit if the child still owns it, otherwise the one from the store.</summary>
    public ItemData? GetLastUsedFlightSuit() => mGlider.Suits.Find();

    public void SetLastUsedFlightSuitInAttribute() => mGlider.Suits.Remember();

    public ItemData? GetInventoryItem(int[] inCategories) =>
        CommonInventoryData.pInstance?.GetItems(inCategories) is [var first, ..] ? first.Item : null;

    // These have no effect here: all kinds of pets fly alike, and a suit is worn like other clothes.
    public void LeaveGlideSubState() { }

    public void SetFlightSuitData() { }

    public void SetFlyAnimPrefix(string inPrefix) { }
}
