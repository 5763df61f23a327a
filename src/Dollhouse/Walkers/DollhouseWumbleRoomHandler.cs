/*
 * Brings one pet into a pets' room in delayed steps. CreateWumble keeps the data,
 * CreatePetWithDelay requests the pet, OnPetReady puts it in its place, and BringToLife adds its
 * navigation once the animations are there. When the room is destroyed, the data goes back to the
 * manager so that the pet can move into another room.
 */
namespace DEZidaz;

using DEZidaz.Pet;

/// <summary>Pets' room: creates the pet that lives there, and defines its activities.</summary>
public class DollhouseWumbleRoomHandler : Component
{
    private const float CreationDelay = .2f;

    /// <summary>Position out of sight, where a pet waits until it is fully loaded.</summary>
    private static readonly Vector3 Away = new(-5000, 5000, 0);

    /// <summary>
    /// Needs at least one entry, or DollhouseInactiveWumbleNavigation doesn't start.
    /// </summary>
    public List<InactiveWumbleActivity> _InactiveWumbleActivities;
    public Transform _SpawnTransform;
    public float _WumbleSpeed = 1.5f;
    public float _WumbleAngularSpeed = 500;
    public float _WumbleRadius = .2f;
    public float _WumbleAcceleration = 25;
    public int _WumbleAvoidancePriority = 1;
    public string _WumbleEatTrigger = "EatFoodBowl";
    public string _WumbleSleepTrigger = "Sleep";
    public string _WumbleSitIdleTrigger = "SitIdle";

    protected readonly string mAnimationType = "PlayCare";
    protected DollhouseWumblesManager? mWumbleManager;
    protected SceneObject? mPetObject;
    protected RaisedPet? mPet;
    protected RaisedPetData? mPetData;

    /// <summary>
    /// Set when the pet is assigned, not when it is loaded, so the manager doesn't give the room a
    /// second one meanwhile.
    /// </summary>
    public bool _HasPetData { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        mWumbleManager = Stage.FindFirst<DollhouseWumblesManager>();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The data is null if the room never had a pet; the manager then only forgets the room.
        if (mWumbleManager != null)
            mWumbleManager.OnWumbleRoomDeleted(Owner, mPetData);
    }

    public void CreateWumble(RaisedPetData pet)
    {
        mPetData = pet;
        _HasPetData = true;
        CallLater(nameof(CreatePetWithDelay), CreationDelay);
    }

    public void CreatePetWithDelay() => RaisedPetManager.CreatePet(mPetData!, Away, Quaternion.Identity, Owner);

    /// <summary>Called when the pet has been loaded; null if its model is missing.</summary>
    public void OnPetReady(RaisedPet? pet)
    {
        if (pet == null)
            return;
        mPet = pet;
        mPetObject = pet.Owner;
        var type = RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(mPetData!.PetTypeID);
        if (type != null)
            pet.SetTypeInfo(type);
        DollhouseWumblesManager.FitToHouse(pet);
        if (pet.Get<ObjectClickable>() is { } clickable)
            clickable._Active = false;
        // The navigation added later searches upward for this handler, so the pet has to be below
        // the room by then.
        mPetObject.SetParent(Owner);
        mPetObject.Transform.Position = _SpawnTransform.Position;
        mPetObject.Transform.Rotation = _SpawnTransform.Rotation;
        // With an animator, the pet comes to life only when its controller has been loaded, so the
        // navigation doesn't play animations before.
        if (pet.pAnimator is { } animator)
            animator.LoadAnimatorController(mAnimationType, type?._AnimationBundleData, BringToLife);
        else
            BringToLife();
    }

    // Hands the pet over from its own AI to the navigation of the room.
    private void BringToLife()
    {
        // This may run as a callback after loading, when the pet may be gone.
        if (mPet == null || mPetObject == null)
            return;
        mPetObject.Add<DollhouseInactiveWumbleNavigation>();
        if (mPet.pAIActor is { } will)
            will.Enabled = false;
        mPet.Enabled = false;
        DollhouseWumblesManager.ShadeSoftly(mPetObject);
    }
}
