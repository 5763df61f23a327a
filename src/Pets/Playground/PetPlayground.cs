/*
 * Shows one pet at a time and lets a developer try out its body. Once the configuration and the
 * avatar are there, Update has Choose start loading the pet set by _Kind and _Age; mIsComing then
 * holds Update back until OnPetReady hands over the loaded pet and makes it the current one. From
 * then on Update runs the actions named in _Begin, one per tick, and draws the buttons, which call
 * Choose again or run an entry of mActs.
 */
namespace DEZidaz.Pet;

/// <summary>Debug scene with buttons for the animations and abilities of a pet's body.</summary>
public class PetPlayground : Component
{
    /// <summary>
    /// The index plus one is the PetTypeID, and the name is part of the resource path, so order and
    /// spelling both matter.
    /// </summary>
    private static readonly string[] Kinds = ["Hopper", "Flit", "Paddle", "Pebble"];
    /// <summary>
    /// Indexed by _Age. Choose maps the same index to a model name, so a new age has to be added in
    /// both places.
    /// </summary>
    private static readonly RaisedPetStage[] Ages = [RaisedPetStage.BABY, RaisedPetStage.CHILD, RaisedPetStage.ADULT];

    public int _Kind;
    public int _Age = 1;

    /// <summary>Actions to run one after another at the start, for screenshots: "Ride; Fly".</summary>
    public string[] _Begin;
    public bool _HidesButtons;
    public SceneObject? _Places;
    public Template? _Hat;

    public UiPetMeter? _Meter;

    /// <summary>
    /// The keys serve as button labels and as the names allowed in _Begin; an unknown name there
    /// throws. The entries look up the avatar and the hat when they run, not in the constructor.
    /// </summary>
    private readonly Dictionary<string, Action<RaisedPet>> mActs;
    private RaisedPet? mPet;
    private bool mIsGirl;
    private bool mIsComing;
    /// <summary>
    /// Index of the next action in _Begin. Choose doesn't reset it, so a replacement pet doesn't
    /// repeat the actions.
    /// </summary>
    private int mBegun;
    private float mYaw;

    public PetPlayground() =>
        mActs = new()
        {
            ["Stroke"] = pet => pet.SetCanBePetted(true),
            ["Bowl"] = pet => pet.DoEatBowl(Take("care-bowl")),
            ["Bottle"] = pet => pet.DoEatBottle(Take("care-bottle")),
            ["Cup"] = pet => pet.DoEatCup(Take("care-cup")),
            ["Chew"] = pet => pet.DoChewToy(Take("care-treat")),
            ["Rope"] = pet => pet.SetTOW(Take("care-rope")),
            ["Ball"] = pet => pet.DoPickUp(Take("care-ball")),
            ["Hungry"] = pet => pet.SetMeter(RaisedPetMeterType.HUNGER, .2f),
            ["Sad"] = pet => pet.SetMeter(RaisedPetMeterType.HAPPINESS, .4f),
            ["Happy"] = pet => pet.SetMeter(RaisedPetMeterType.HAPPINESS, 1),
            ["Dirty"] = pet => pet.UpdateMeter(RaisedPetMeterType.CLEANESS, -.26f),
            ["Wash"] = pet => pet.SetMeter(RaisedPetMeterType.CLEANESS, 1),
            ["Hat"] = pet =>
                pet.SetAccessory(
                    RaisedPetAccType.Hat,
                    pet.GetAccessoryObject(RaisedPetAccType.Hat) == null ? _Hat!.Root.Copy() : null,
                    null
                ),
            ["Fidget"] = pet => pet.DoFidget(),
            ["Sleep"] = pet => pet.PlayAnim("Sleep", -1, 1, 0),
            ["Ride"] = pet => pet.Mount(AvAvatar.pObject!, null),
            ["Fly"] = _ => TakeOff(),
            ["Get off"] = pet => GetOff(pet),
            ["Look"] = pet =>
                pet.SetLookAt(
                    pet.Transform.Position + pet.Transform.Forward + pet.Transform.Right + Vector3.UnitY,
                    true
                ),
        };

    /// <summary>Null while it is loading.</summary>
    [Living]
    public RaisedPet? pPet => mPet.OrNull();

    protected override void Start() => RaisedPetConfig.Init(null);

    protected override void Update()
    {
        if (RaisedPetConfig.pInstance == null || mIsComing)
            return;
        // A missing controller also ends the tick, which lets the code below use the avatar
        // without checks.
        if (AvAvatar.pObject == null || AvAvatar.pObject.Get<AvatarController>() is not { pIsWaiting: false })
            return;
        if (mPet == null)
            Choose(_Kind, _Age);
        else if (mBegun < _Begin.Length && mPet.mPetLoadDone)
            mActs[_Begin[mBegun++]](mPet);
        if (_HidesButtons)
            return;
        DeveloperView.BeginRow();
        for (var kind = 0; kind < Kinds.Length; kind++)
            if (DeveloperView.Button(Kinds[kind]))
                Choose(kind, _Age);
        for (var age = 0; age < Ages.Length; age++)
            if (DeveloperView.Button($"{Ages[age]}"))
                Choose(_Kind, age);
        if (DeveloperView.Button("Boy or girl"))
            Choose(_Kind, _Age, !mIsGirl);
        DeveloperView.EndRow();
        DeveloperView.BeginRow();
        var count = 0;
        foreach (var (name, act) in mActs)
        {
            // The first 12 actions fill one row, and the other 7 go into the next.
            if (++count == 13)
                DeveloperView.EndRow();
            if (count == 13)
                DeveloperView.BeginRow();
            // Button comes first in the condition, so that it is drawn even without a pet.
            if (DeveloperView.Button(name) && mPet != null)
                act(mPet);
        }
        DeveloperView.EndRow();
        DeveloperView.BeginRow();
        foreach (var place in _Places == null ? [] : _Places.Children.ToArray())
            if (DeveloperView.Button(place.Name))
                AvAvatar.pObject.Get<AvatarController>()!.MoveTo(place.Transform.Position);
        if (DeveloperView.Button("Turn"))
            AvAvatar.pAvatarCam!.Get<AvatarCamera>()!.SetYaw(mYaw += 75);
        DeveloperView.EndRow();
        if (mPet != null)
            DeveloperView.Label(
                $"{mPet.mState} {mPet.mLastAnimName} {mPet.GetMoodString(mPet.mMood)}; thinks of {mPet.pAIActor?.GetThoughts()}"
            );
    }

    /// <summary>Called when the new pet has loaded.</summary>
    public void OnPetReady(RaisedPet? inPet)
    {
        // Cleared even for null, or Update would wait forever.
        mIsComing = false;
        if (inPet == null)
            return;
        mPet = inPet;
        inPet.SetTypeInfo(RaisedPetConfig.pInstance!.FindRaisedPetTypeInfo(inPet.pData!.PetTypeID)!);
        inPet.SetAvatar(AvAvatar.pObject!.Transform, true, true);
        inPet.SetFollowAvatar(true);
        inPet.pAIActor?.SetState(AIRaisedPetFSM.NORMAL);
        inPet.MoveToAvatar(true);
        inPet.SetCanBePetted(true);
        RaisedPetManager.pCurPetInstance = inPet;
        if (_Meter == null)
            return;
        inPet.SetMeterUI(_Meter);
        inPet.SyncAllMeterDisplay();
    }

    /// <summary>
    /// Replaces the pet; both numbers must be valid indices. Choose(1, 2) gives PetTypeID 2, stage
    /// ADULT and the geometry RS_DATA/pets/PfFlitGrown.
    /// </summary>
    public void Choose(int kind, int age, bool isGirl = false)
    {
        if (mPet != null)
            Destroy(mPet.Owner);
        mPet = null;
        _Kind = kind;
        _Age = age;
        mIsGirl = isGirl;
        // Set before LoadResource: if that finished at once, OnPetReady would clear the flag
        // first, and setting it afterward would stop Update for good.
        mIsComing = true;
        var model = age switch
        {
            0 => "Baby",
            1 => "Child",
            _ => "Grown",
        };
        var data = new RaisedPetData
        {
            PetTypeID = kind + 1,
            Geometry = $"RS_DATA/pets/Pf{Kinds[kind]}{model}",
            pStage = Ages[age],
            Gender = isGirl ? Gender.Female : Gender.Male,
            pNoSave = true,
        };
        new RaisedPetItemData("", data, default, Quaternion.Identity, Owner, "").LoadResource();
    }

    /// <summary>
    /// Each call makes a new copy, so repeated clicks don't share an object. A name that the
    /// library doesn't have throws.
    /// </summary>
    private static Transform Take(string thing) => Library.Load<Template>(thing)!.Root.Copy().Transform;

    private static void TakeOff()
    {
        var rider = AvAvatar.pObject!.Get<AvatarController>()!;
        AvAvatar.pSubState = AvatarSubState.FLYING;
        rider.SetFlyingState(FlyingState.TakeOff);
        rider.pFlyingGlidingMode = false;
        foreach (var button in new[] { "WingFlap", "WyrmlingBrake" })
            ZVInput.pInstance.EnableInputType(button, InputType.BUTTONS, true);
    }

    /// <summary>
    /// Dismounting takes both sides: the avatar's controller and the pet itself.
    /// </summary>
    private static void GetOff(RaisedPet pet)
    {
        AvAvatar.pObject!.Get<AvatarController>()!.SetMounted(false);
        pet.OnFlyDismount(AvAvatar.pObject);
    }
}
