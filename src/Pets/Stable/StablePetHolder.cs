/*
 * Keeps a barn pet together with its collider, its clickable and the sleep state that is shown.
 * CreatePet starts loading and OnPetReady finishes it, while a pet that exists already goes
 * straight to SetPet; both ways need an empty holder. WakePet and PutPetToSleep change what is
 * shown through RefreshPetSleepStatus, and SavePetState then passes a change on to the pet.
 * DetachPet hands the pet out and empties the holder, so that OnDestroy has nothing left to save.
 */
namespace DEZidaz.Pet;

/// <summary>
/// Holds one pet in the barn (pedestal, seat or nest) and takes its taps. Saves the pet's sleep state when it leaves.
/// </summary>
[Needs(typeof(ObjectClickable)), Needs(typeof(BoxCollider))]
public class StablePetHolder : Component
{
    /// <summary>Loading animation, shown until the pet has loaded.</summary>
    public SceneObject? _LoadingAnimObject;
    public StableCouchSeat? _Seat;
    public Vector3 _EgglingColliderScale = Vector3.One;
    public string _MissionAction = "Petsleep";

    private RaisedPet? mPet;
    private ObjectClickable mClickable = null!;
    private BoxCollider mCollider = null!;
    /// <summary>
    /// The sleep state last passed on to the pet. SavePetState compares with it to see whether
    /// there is a change.
    /// </summary>
    private bool mInitialPetSleepState;
    private Action? mCallback;

    [Living]
    public RaisedPet? pPet => mPet.OrNull();

    public RaisedPetData? pPetData { get; private set; }

    /// <summary>True while the pet is loading.</summary>
    public bool pIsLoading { get; private set; }

    public bool pIsPetSleeping { get; private set; }

    /// <summary>True on the couch, where pets are shown awake even if they are asleep.</summary>
    public bool pForceShowAwake { get; private set; } = true;

    protected override void OnCreate()
    {
        mClickable = Get<ObjectClickable>()!;
        mCollider = Get<BoxCollider>()!;
        SetClickable(false);
    }

    protected override void OnDestroy()
    {
        // Null after DetachPet, which has already passed the pet's state on.
        if (pPetData is not { } data)
            return;
        SavePetState();
        if (data.mIsDirty)
            data.SaveDataReal();
    }

    public void SetClickable(bool inOn) => mClickable._Active = mCollider.Enabled = inOn;

    public void MoveToMarker(Transform? inMarker)
    {
        if (inMarker != null)
            Transform.TakePlaceOf(inMarker);
    }

    /// <summary>Loads a pet; the callback runs when it is there, or has failed.</summary>
    public void CreatePet(RaisedPetData inPetData, Transform? inMarker, Action? inCallback)
    {
        pPetData = inPetData;
        mCallback = inCallback;
        pIsLoading = true;
        MoveToMarker(inMarker);
        RaisedPetManager.CreatePet(inPetData, Transform.Position, Transform.Rotation, Owner);
    }

    public void OnPetReady(RaisedPet? inPet)
    {
        pIsLoading = false;
        EndLoading();
        // Null means that loading has failed: the holder stays empty, but the callback below still
        // runs, so whoever waits for it can go on.
        if (inPet != null)
        {
            var config = RaisedPetManager.pConfigData;
            if (config != null && config.FindRaisedPetTypeInfo(inPet.pData!.PetTypeID) is { } type)
                inPet.SetTypeInfo(type);
            RaisedPetManager.pInstance?.SetDefaultClickActivatedObject(inPet);
            SetPet(inPet);
            // The idle animation starts at a random moment, so that pets side by side don't move
            // in step.
            if (inPet.Get<ClipPlayer>() is { } clips && clips.Find(inPet.GetIdleAnimationName()) is { } idle)
                clips.Show(idle.Name, Chance.Range(0, idle.Length));
            SetClickable(true);
        }
        mCallback?.Invoke();
    }

    public void SetPet(RaisedPet? inPet, Transform? inMarker)
    {
        MoveToMarker(inMarker);
        SetPet(inPet);
    }

    public void SetPet(RaisedPet? inPet)
    {
        if (inPet == null || pPet != null)
        {
            ZVDebug.LogError("Cannot set pet to null or Pet Holder already has a pet");
            return;
        }
        mPet = inPet;
        pPetData = inPet.pData!;
        // Both start equal, so SavePetState does nothing until the pet is woken or put to bed
        // here.
        pIsPetSleeping = mInitialPetSleepState = pPetData.pIsSleeping;
        SetPetInHolder(true);
        Seat(inPet);
        var size = _EgglingColliderScale;
        if (pPetData.pStage > RaisedPetStage.EGGINHAND)
        {
            inPet.SetPlayScale();
            // A collider no taller than the pet, so that the pet behind it can be tapped.
            size = mCollider.Size with { Y = PetFrame.HeightOf(inPet) };
        }
        mCollider.Size = size;
        mClickable._MessageObject = StableManager.pInstance is { } stable ? stable.Owner : null;
        EndLoading();
        // Must follow the new collider size, since it sets the centre half that height above the
        // pet's position: .3 for a height of .6.
        RefreshPetSleepStatus();
    }

    public void SetPetInHolder(bool inHeld)
    {
        if (pPet is not { } pet)
            return;
        // Taps go to one of the two: to the holder while the pet is held, to the pet itself once
        // it is out.
        if (pet.pClickCollider is { } sphere)
            sphere.Enabled = !inHeld;
        pet.SetClickableActive(!inHeld);
        SetClickable(inHeld);
        if (inHeld)
            pet.SetFollowAvatar(false);
        pet.SetFidgetOnOff(!inHeld);
        pet.pMeterPaused = inHeld;
    }

    public void RefreshPetSleepStatus()
    {
        if (pPet is not { } pet)
            return;
        // A sleeping pet on the couch has both flags true: it is shown awake, but its state stays
        // asleep and shows once the second flag is cleared.
        var isAsleep = pIsPetSleeping && !pForceShowAwake;
        if (isAsleep)
        {
            pet.pMeterPaused = true;
            pet.StopLookAtObject();
            RaisedPetManager.pInstance?.SendPetToBed(pet);
        }
        else
        {
            if (pet.Get<ObjectClickable>() is { } clickable)
                clickable._Active = true;
            pet.SetState(Character_State.idle);
            // Put it back in its place: it may have been in bed.
            Seat(pet);
        }
        RaisedPetManager.pInstance?.HandleZzzParticles(isAsleep, pet);
        // Move the collider to where the pet lies.
        mCollider.Center = Transform.ToLocal(pet.transform.Position) + new Vector3(0, mCollider.Size.Y / 2, 0);
    }

    public void WakePet() => ShowSleeping(false);

    public void PutPetToSleep() => ShowSleeping(true);

    public void SetForceShowAwake(bool inOn)
    {
        pForceShowAwake = inOn;
        RefreshPetSleepStatus();
    }

    public void SavePetState()
    {
        // Example: a pet that came asleep, was woken and went back to bed without a save in
        // between has equal values, so nothing is passed on.
        if (pPet is not { } pet || pIsPetSleeping == mInitialPetSleepState)
            return;
        if (pIsPetSleeping)
            pet.DoSleep();
        else
            pet.DoWakeUp();
        mInitialPetSleepState = pIsPetSleeping;
    }

    /// <summary>Releases the pet and returns it; null if there is none.</summary>
    public RaisedPet? DetachPet()
    {
        var pet = pPet;
        if (pet != null)
        {
            // These three steps come before mPet is cleared, because SetPetInHolder and
            // SavePetState do nothing without a pet.
            pet.Owner.SetParent(null);
            SetPetInHolder(false);
            SavePetState();
        }
        mPet = null;
        pPetData = null;
        SetClickable(false);
        return pet;
    }

    private void ShowSleeping(bool isSleeping)
    {
        pIsPetSleeping = isSleeping;
        RefreshPetSleepStatus();
    }

    private void Seat(RaisedPet pet)
    {
        pet.Owner.SetParent(Owner);
        pet.transform.ResetPlace();
    }

    private void EndLoading()
    {
        if (_LoadingAnimObject != null)
            Destroy(_LoadingAnimObject);
        _LoadingAnimObject = null;
    }
}
