/*
 * Runs a visit to the barn from entry to exit. Enter leads to Initialize, which starts LoadPets:
 * the current pet goes on the pedestal, UnselectedPetsHandler gives the others to the couch, and
 * then pIsReady lets OnClick pass taps on. OnPetClicked swaps pedestal and couch at once, while
 * SetActivePet asks the server and notes a refusal in mRevertToInitialPet. Exit starts Deactivate,
 * which acts on that note, hands the pet back to the avatar and loads the exit scene.
 * GetActivePetData and UpdateCurrentPet read mPedestalPetHolder, so it must be set before they
 * run.
 */
namespace DEZidaz.Pet;

using System.Collections;

/// <summary>
/// Manager of the pets' barn. The pet on the pedestal is the current pet, which follows the child everywhere; the
/// others sit on the couch, and a tap on one swaps the two. Also open to children without pets, since the nest is here.
/// </summary>
public class StableManager : Component
{
    public UIStable _UIStable;
    public StableCouchManager _StableCouchManager;
    public Transform _PedestalMarker;
    public Transform? _ExitMarker;
    public Camera _StableCamera;
    public Template _StablePetHolderTemplate;
    public SoundClip? m_NoPetsVO;
    public SoundClip? m_SwapOutUnreleasedPetDisallowedVO;

    /// <summary>Played when a pet is chosen or woken.</summary>
    public SoundClip? _HappySFX;
    public SoundClip? m_HatchingEgglingVO;
    public SoundClip? m_BackgroundMusic;
    public SoundClip? m_IntroVO;
    public string m_ExitSceneNameKey = "MainMenuScene";
    /// <summary>
    /// If false, UnselectedPetsHandler also puts the current pet in the couch's list. SwapPets gets
    /// the flag with each swap.
    /// </summary>
    public bool m_SwapPetsToSameHolder;

    private static StableManager? mInstance;

    private StablePetHolder? mPedestalPetHolder;
    private int[] mPetTypeIDs = [];
    /// <summary>
    /// A pet in stage POWERUP or FIND. It gets no place in the couch's list, so it is kept here as
    /// a fallback for an empty pedestal.
    /// </summary>
    private RaisedPetData? mPowerUpPetData;
    /// <summary>
    /// The pet to return to if the server refuses the choice. Each swap replaces it with the pet
    /// that was on the pedestal.
    /// </summary>
    private RaisedPetData? mInitialActivePetData;
    private Routine? mLoadPetsRoutine;
    private Routine? mDeactivateRoutine;
    private bool mUnselectedPetsLoaded;
    private bool mPlayerHasUnreleasedPet;
    private bool mRevertToInitialPet;
    private ObjectStatus mObjectStatus = null!;

    /// <summary>
    /// A static field outlives the scene's objects, so it is cleared when the stage resets.
    /// </summary>
    static StableManager() => Stage.Resetting += () => mInstance = null;

    [Living]
    public static StableManager? pInstance => mInstance.OrNull();

    public bool pIsActivated { get; private set; }

    /// <summary>True once all pets have loaded and the child may choose.</summary>
    public bool pIsReady { get; private set; }

    [Living]
    public StablePetHolder? pPedestalPetHolder => mPedestalPetHolder.OrNull();

    protected override void OnCreate()
    {
        mInstance = this;
        mObjectStatus = Get<ObjectStatus>() ?? Owner.Add<ObjectStatus>();
        if (m_IntroVO != null)
            SoundChannel.Play(m_IntroVO, Speech.Pool, false);
    }

    protected override void Update()
    {
        // Setting pIsReady below makes this check stop the next frame's call, so the music isn't
        // started again.
        if (mObjectStatus.pIsReady || !RaisedPetManager.pIsReady)
            return;
        mObjectStatus.pIsReady = true;
        if (RaisedPetManager.pConfigData == null)
            Log.Error("StableManager needs an instance of RaisedPetConfig on the scene to work");
        if (SoundChannel.Play(m_BackgroundMusic, "Music_Pool", true) is { } music)
            music.pLoop = true;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.Owner == AvAvatar.pObject)
            Enter();
    }

    public void OnLevelReady() => Enter();

    public void Enter()
    {
        // The trigger and OnLevelReady can both lead here. The guard keeps a second LoadPets from
        // starting during the same visit.
        if (pIsActivated)
            return;
        // An egg in the nest comes first. The check of the current pet also holds for null, so a
        // child without one hears m_NoPetsVO as long as pNextRaisedPetIndex is at most 1.
        if (Nest.FindEgg() != null)
            Speech.Say(m_HatchingEgglingVO);
        else if (
            RaisedPetManager.pCurPetData is not { pStage: > RaisedPetStage.FIND }
            && RaisedPetManager.pNextRaisedPetIndex <= 1
        )
            Speech.Say(m_NoPetsVO);
        Initialize();
    }

    public virtual void Initialize()
    {
        SetActivated(true);
        mInitialActivePetData = null;
        mPlayerHasUnreleasedPet = false;
        if (_ExitMarker != null && AvAvatar.pObject != null)
            AvAvatar.SetPosition(_ExitMarker);
        mLoadPetsRoutine = StartRoutine(LoadPets());
    }

    public void SetActivated(bool inOn)
    {
        _UIStable.Owner.Active = inOn;
        if (AvAvatar.pAvatarCam != null)
        {
            AvAvatar.pAvatarCam.Active = !inOn;
            _StableCamera.Owner.Active = inOn;
        }
        pIsActivated = inOn;
        // False in both directions: on entry until LoadPets has finished, on exit because a tap
        // must no longer swap pets.
        pIsReady = false;
    }

    /// <summary>Called when a pet's place is tapped.</summary>
    public void OnClick(SceneObject inObject)
    {
        if (pIsReady && _UIStable.pVisible && inObject.GetAbove<StablePetHolder>() is { } holder)
            OnPetClicked(holder);
    }

    public void OnPetClicked(StablePetHolder inHolder)
    {
        if (inHolder.pPet == null)
            return;
        var outgoing = pPedestalPetHolder;
        // If the child has an unreleased pet, a tap on the pedestal keeps the pet there and wakes
        // or greets it. Otherwise incoming becomes null below, and the pedestal is emptied.
        if (mPlayerHasUnreleasedPet && inHolder == outgoing)
        {
            if (inHolder.pIsPetSleeping)
                WakeActivePet();
            else
                Greet(inHolder);
            return;
        }
        var incoming = inHolder == outgoing ? null : inHolder;
        // Example: A stands on the pedestal and B is tapped. A is remembered here and B takes the
        // pedestal, so after a refusal Deactivate can go back to A. If the pedestal was empty, the
        // egg in the nest is remembered.
        mInitialActivePetData = outgoing != null ? outgoing.pPetData : Nest.FindEgg();
        mPedestalPetHolder = incoming;
        if (outgoing != null)
            outgoing.SetClickable(true);
        _StableCouchManager.SwapPets(outgoing, incoming, m_SwapPetsToSameHolder);
        UpdateCurrentPet();
        if (incoming != null)
        {
            incoming.MoveToMarker(_PedestalMarker);
            incoming.WakePet();
            incoming.SavePetState();
            incoming.SetForceShowAwake(false);
            Greet(incoming);
        }
        StartRoutine(SetActivePet());
    }

    public void Exit()
    {
        // mDeactivateRoutine stays set once leaving has begun, so a second tap on the exit doesn't
        // start it again.
        if (!pIsActivated || mDeactivateRoutine != null)
            return;
        pIsReady = false;
        // If it ran on, LoadPets could set pIsReady again while the barn is closing.
        mLoadPetsRoutine?.Stop();
        mLoadPetsRoutine = null;
        mDeactivateRoutine = StartRoutine(Deactivate());
    }

    public void WakeActivePet()
    {
        pPedestalPetHolder?.WakePet();
        pPedestalPetHolder?.SavePetState();
        Effects.Play(_HappySFX);
    }

    /// <summary>Saved at once: most children end the day with this, and may quit without leaving the barn.</summary>
    public void PutActivePetToSleep()
    {
        pPedestalPetHolder?.PutPetToSleep();
        pPedestalPetHolder?.SavePetState();
    }

    public bool IsActivePetSleeping() => pPedestalPetHolder is { pIsPetSleeping: true };

    public StablePetHolder? GetActivePet() => pPedestalPetHolder;

    /// <summary>
    /// Looks in this order: the pedestal, an inactive pet in stage EGGINHAND, mPowerUpPetData. Null
    /// if none of them has a pet.
    /// </summary>
    public RaisedPetData? GetActivePetData() =>
        pPedestalPetHolder is { } holder
            ? holder.pPetData
            : RaisedPetData.pInactivePets.Find(pet => pet.pStage == RaisedPetStage.EGGINHAND) ?? mPowerUpPetData;

    /// <summary>Makes the pet on the pedestal the current pet of the whole game.</summary>
    public void UpdateCurrentPet()
    {
        RaisedPetManager.pCurPetInstance = pPedestalPetHolder?.pPet;
        // An egg in the nest isn't on the pedestal, but it still counts as the current pet.
        RaisedPetManager.pCurPetData = pPedestalPetHolder is { } holder
            ? holder.pPetData
            : mPowerUpPetData ?? Nest.FindEgg();
        RaisedPetManager.pInstance?.UpdatePetMeter();
    }

    public StablePetHolder CreatePetHolder(RaisedPetData inPet, Transform? inMarker, Action? inCallback)
    {
        var holder = MakeHolder();
        holder.CreatePet(inPet, inMarker, inCallback);
        return holder;
    }

    public StablePetHolder CreatePetHolder(RaisedPet inPet, Transform? inMarker)
    {
        var holder = MakeHolder();
        holder.SetPet(inPet, inMarker);
        return holder;
    }

    /// <summary>Callback with the child's other pets: seats those in the cache on the couch.</summary>
    public void UnselectedPetsHandler(int[] inTypes, List<RaisedPetData>? inPets, object? inUserData)
    {
        // The answer can arrive after the barn has been left. Then there is no couch to fill.
        if (this == null)
            return;
        // A type may have no list, hence the empty one in place of null. The checks below compare
        // RaisedPetID, so a pet found again in another source isn't listed twice.
        List<RaisedPetData> guests = [.. RaisedPetData.pReleasedPets.Values.SelectMany(pets => pets ?? [])];
        if (
            !m_SwapPetsToSameHolder
            && RaisedPetManager.pCurPetData
                is { pStage: not (RaisedPetStage.POWERUP or RaisedPetStage.FIND or RaisedPetStage.HATCHING) } current
            && !guests.Exists(pet => pet.RaisedPetID == current.RaisedPetID)
        )
            guests.Add(current);
        // Pets in stage HATCHING and pets without Geometry are left out. If several are in POWERUP
        // or FIND, the last one is kept.
        foreach (var pet in RaisedPetData.pInactivePets)
        {
            if (pet.pStage is RaisedPetStage.POWERUP or RaisedPetStage.FIND)
                mPowerUpPetData = pet;
            else if (
                pet.pStage != RaisedPetStage.HATCHING
                && !string.IsNullOrEmpty(pet.Geometry)
                && !guests.Exists(guest => guest.RaisedPetID == pet.RaisedPetID)
            )
                guests.Add(pet);
        }
        // Added to what Show has found, since the unreleased pet may be the one on the pedestal.
        mPlayerHasUnreleasedPet |= guests.Exists(pet => !pet.IsReleased);
        _StableCouchManager.SetPetsData(guests);
        mUnselectedPetsLoaded = true;
    }

    /// <summary>
    /// Changes the selection in the game's own data without asking the server. The callers send
    /// that request themselves.
    /// </summary>
    public void SetSelectedPetDataLocal(RaisedPet? inPet, RaisedPetData inData)
    {
        RaisedPetManager.pCurPetInstance = inPet;
        RaisedPetManager.pCurPetData = inData;
        OwnPets.KeepOneActive(inData);
        RaisedPetManager.pInstance?.UpdatePetMeter();
    }

    public void SetUnselectedPetDataLocal(RaisedPetData inActive) => OwnPets.Change(mInitialActivePetData, inActive);

    // Celebrates the chosen pet, to confirm the choice.
    private void Greet(StablePetHolder chosen)
    {
        Effects.Play(_HappySFX);
        // A sentence that is still being spoken isn't begun again when the child taps repeatedly.
        if (!Speech.IsSaying(m_SwapOutUnreleasedPetDisallowedVO))
            Speech.Say(m_SwapOutUnreleasedPetDisallowedVO);
        if (chosen.pPet is { } pet && pet.pData is { pStage: > RaisedPetStage.EGGINHAND })
            pet.PlayAnim("Trick360", 0, 1, 0);
    }

    /// <summary>
    /// The copy starts at the manager's place. CreatePet or SetPet then moves it to the marker, if
    /// there is one.
    /// </summary>
    private StablePetHolder MakeHolder() =>
        _StablePetHolderTemplate.Root.Copy(Transform.Position, Transform.Rotation).Get<StablePetHolder>()!;

    private IEnumerator LoadPets()
    {
        UICursorManager.SetCursor("Loading", true);
        // Goes on without an instance when none is expected, or a child without a current pet
        // would wait here forever.
        while (RaisedPetManager.pCurPetInstance == null && IsPetAwaited())
            yield return null;
        var current = RaisedPetManager.pCurPetData;
        mInitialActivePetData = current;
        if (current is { pStage: RaisedPetStage.POWERUP or RaisedPetStage.FIND })
            mPowerUpPetData = current;
        else if (current != null && RaisedPetManager.pCurPetInstance is { } pet)
            Show(pet, current);
        mPetTypeIDs = RaisedPetManager.GetPetTypeIds();
        // Answered from the cache if there is one.
        RaisedPetData.GetUnselectedPetsByTypes(mPetTypeIDs, UnselectedPetsHandler, null);
        while (!mUnselectedPetsLoaded)
            yield return null;
        // Must follow the handler, which may have found the fallback for an empty pedestal.
        UpdateCurrentPet();
        UICursorManager.SetCursor("Arrow", true);
        pIsReady = true;
    }

    // Other levels start without a pet that loads late. Here it would appear in a barn that doesn't expect it.
    private static bool IsPetAwaited() =>
        RaisedPetManager.pCurPetData is { } expected
        && RaisedPetManager.IsPetInstanceAllowed(expected)
        && (!RaisedPetManager.pIsReady || RaisedPetManager.pInstance is { pIsPetComing: true });

    private void Show(RaisedPet pet, RaisedPetData data)
    {
        var holder = mPedestalPetHolder = CreatePetHolder(pet, _PedestalMarker);
        // An egg in the hand is woken first, or SetForceShowAwake(false) below would send it to
        // bed.
        if (data.pStage == RaisedPetStage.EGGINHAND && data.pIsSleeping)
            holder.WakePet();
        mPlayerHasUnreleasedPet |= !data.IsReleased;
        holder.SetForceShowAwake(false);
        pet.SetCamera(_StableCamera);
        pet.pMeterPaused = true;
    }

    private IEnumerator SetActivePet()
    {
        var active = GetActivePetData();
        if (active == null)
        {
            mRevertToInitialPet = false;
            yield break;
        }
        var chosen = new Reply<bool>(hear => PetService.SetSelectedPet(active.RaisedPetID, true, hear, null));
        // Applied before the reply is awaited, so the game goes on with the chosen pet without a
        // delay.
        SetUnselectedPetDataLocal(active);
        SetSelectedPetDataLocal(pPedestalPetHolder?.pPet, active);
        yield return chosen.pEnd;
        if (chosen.pHasFailed)
            Log.Error("SetSelectedPet WebService call failed.");
        // Deactivate reads this later. Each reply sets it anew, so an accepted choice cancels an
        // earlier refusal.
        mRevertToInitialPet = !chosen.pResult;
        if (!chosen.pResult)
            yield break;
        // Must come before the next line, or it would clear the active pet's mark as well.
        RaisedPetData.SetAllPetUnselected();
        active.IsSelected = true;
        RaisedPetManager.SetAndSaveCurrentType(active.PetTypeID);
    }

    private IEnumerator Deactivate()
    {
        UICursorManager.SetCursor("Loading", true);
        var active = GetActivePetData();
        var returned = mRevertToInitialPet ? mInitialActivePetData : active;
        // If the server refused the new pet, select the previous one again.
        if (returned != null)
            PetService.SetSelectedPet(returned.RaisedPetID, true, null, null);
        if (mRevertToInitialPet)
            returned?.SetSleepMode(false, true);
        // After a refusal no holder is emptied: the refused pet stays where it is, and
        // SetSelectedPetDataLocal below gets null as the instance.
        var holder = mRevertToInitialPet ? null : pPedestalPetHolder ?? _StableCouchManager.GetEgglingHolder();
        if (holder != null && holder.pPet != null)
            yield return null;
        // Detached before the pedestal is destroyed below, so that the pet doesn't go with its
        // holder.
        var pet = holder == null ? null : holder.DetachPet();
        if (pet != null)
            Release(pet);
        // The refused pet stays in the barn with the others.
        if (mRevertToInitialPet && active != null && returned != null)
            OwnPets.Change(active, returned);
        if (returned != null)
            SetSelectedPetDataLocal(pet, returned);
        if (pPedestalPetHolder is { } pedestal)
            Destroy(pedestal.Owner);
        _StableCouchManager.ClearPetsData();
        if (AvAvatar.pObject != null)
            AvAvatar.pState = AvAvatar.pPrevState;
        UICursorManager.SetCursor("Arrow", true);
        SetActivated(false);
        ResourceManager.LoadLevel(GameConfig.GetKeyData(m_ExitSceneNameKey) ?? "");
    }

    private static void Release(RaisedPet pet)
    {
        pet.transform.LocalScale = Vector3.One;
        // A sleeping pet isn't told to follow the avatar. A pet without pData counts as awake.
        if (pet.pData is not { pIsSleeping: true } && AvAvatar.pObject != null)
        {
            pet.SetAvatar(AvAvatar.pObject.Transform, true, true);
            pet.SetFollowAvatar(true);
        }
        if (AvAvatar.pAvatarCam != null)
            pet.SetCamera(AvAvatar.pAvatarCam.Get<Camera>());
    }
}
