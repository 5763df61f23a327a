namespace DEZidaz.Pet;

/// <summary>The button by which a child climbs onto its grown pet, and down again. Small pets don't show it, nor tired ones.</summary>
public class PetRide : UI
{
    private const string DownIcon = "icon-arrow-down";

    public UIButton m_BtnRide;
    public Sound? _Climb;

    private Sprite? mRideIcon;

    [Living]
    private static AvatarController? Rider => AvAvatar.pObject != null ? AvAvatar.pObject.Get<AvatarController>().OrNull() : null;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        mRideIcon = m_BtnRide.pIconSprite;
        m_BtnRide.pVisible = false;
    }

    protected override void Update()
    {
        base.Update();
        // Whoever leaves by boat, or sits down elsewhere, goes without it.
        if (AvAvatar.pState == AvatarState.NONE && RaisedPetManager.pCurPetInstance is { pIsMounted: true } carrier) GetOff(carrier);
        m_BtnRide.pVisible = RaisedPetManager.pCurPetInstance is { mPetLoadDone: true } pet && Rider is { pIsWaiting: false } && (pet.pIsMounted || CanCarry(pet));
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_BtnRide || RaisedPetManager.pCurPetInstance is not { } pet || Rider is not { } rider) return;
        _Climb?.Play();
        if (pet.pIsMounted)
        {
            GetOff(pet);
            return;
        }
        pet.SetCanBePetted(false);
        pet.Mount(rider.Owner, null);
        m_BtnRide.pIconSprite = Library.Load<Sprite>(DownIcon);
    }

    /// <summary>The child's figure goes on to the next place; the pet that carried it is made anew there.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (Stage.IsClosing || RaisedPetManager.pCurPetInstance is not { pIsMounted: true } pet) return;
        if (Rider is { } rider) rider.SetMounted(false);
        Destroy(pet.Owner);
    }

    private static bool CanCarry(RaisedPet pet) => pet.pData is { pStage: RaisedPetStage.ADULT, pIsSleeping: false } && !pet.HasMood(Character_Mood.tired);

    private void GetOff(RaisedPet pet)
    {
        if (Rider is { } rider)
        {
            rider.SetMounted(false);
            pet.OnFlyDismount(rider.Owner);
            pet.MoveToAvatar(true);
        }
        m_BtnRide.pIconSprite = mRideIcon;
    }
}
