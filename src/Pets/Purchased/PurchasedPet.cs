/*
 * Loads a purchased pet, builds it and plays its animations. Init stores the record and fetches
 * the model's archive; OnResLoadingEvent then fetches the texture's archive and calls
 * CreatePetFromBundle, which makes a separate pet object and copies the record's values to it.
 * SaveAsCurrent turns those values back into a record. Taps and sequences both use PlayAnim but
 * keep separate state: mTrickAnimPlaying locks out further taps, while mCurSeqIdx and
 * mNumAnimSeqLoop are advanced by ActionDone.
 */
namespace DEZidaz.Pet;

/// <summary>
/// Pet that is bought ready-made: it follows its avatar, even over springboards, slides and ziplines, and performs a
/// trick when tapped.
/// </summary>
public partial class PurchasedPet : PetBase, IPointerUp
{
    private const float SideStep = 30;
    private const float SideDistance = 1.5f;

    /// <summary>Seconds between ground checks.</summary>
    private const float GroundPeriod = .1f;
    private const string StandingIdle = "NavStand";
    private const string HeadPath = "MainRoot/Root/jChest/jShoulders/jHead";

    public Texture? _SkinTexture;
    public string _AnimNameFidget01 = "Fidget01";
    public string _AnimNameFidget02 = "Fidget02";
    public string _AnimNameTrick360 = "Trick360";
    public string _AnimNameTrickDance = "TrickDance";
    public string _AnimNameTrickDoubleJump = "TrickDoubleJump";
    public string _AnimNameTrickForwardFlip = "TrickForwardFlip";
    public string _AnimNameTrickTurnStyle = "TrickTurnStyle";
    public string _Type;

    /// <summary>Clips that <see cref="DoAnimSeq"/> plays in order.</summary>
    public string[] _AnimSeq;
    /// <summary>
    /// Full address of the model, not just its asset name, because SaveAsCurrent writes it back as
    /// the record's Geometry.
    /// </summary>
    public string _PfName;
    public string _TexName;

    /// <summary>Maximum height difference to an airborne avatar, in meters.</summary>
    public float _MaxHeightDiffWithAvatarGliding = 1500;

    /// <summary>Unused; kept for compatibility.</summary>
    public float _SlideStartDelay = .25f;

    [NotInScene]
    public PetDataPet? mData;

    [NotInScene]
    public Archive? mPetPfBundle;

    [NotInScene]
    public Archive? mPetTxBundle;

    /// <summary>
    /// Passes through _AnimSeq still to finish, including the current one; -1 after StopAnimSeq.
    /// </summary>
    [NotInScene]
    public int mNumAnimSeqLoop;

    /// <summary>
    /// Index in _AnimSeq of the clip being played, or -1 when no sequence runs.
    /// </summary>
    [NotInScene]
    public int mCurSeqIdx = -1;

    [NotInScene]
    public bool mTrickAnimPlaying;

    /// <summary>
    /// Starts one period in the past, so that a first ground check at time 0 is not skipped.
    /// </summary>
    private double mLastTimeFallToGroundTest = -GroundPeriod;
    private float mLastGroundHeight;
    private Collider? mLastCollider;

    /// <summary>Replaces the base class's spline set-up.</summary>
    protected override void Start()
    {
        if (_IdleAnimName.Length == 0)
            _IdleAnimName = StandingIdle;
        Initialize(Camera.Main, 0);
        // A walk speed of exactly 1 counts as not configured and replaces both speeds. With any
        // other value, the run speed is kept too.
        if (_WalkSpeed == 1)
        {
            _WalkSpeed = 5;
            _RunSpeed = 10;
        }
    }

    /// <summary>Loads a pet and places it beside the avatar.</summary>
    public void Init(PetDataPet inPet)
    {
        mData = inPet;
        // OnResLoadingEvent tells the two answers apart by whether mPetPfBundle is null, so both
        // archives must be cleared before the first fetch.
        mPetPfBundle = null;
        mPetTxBundle = null;
        if (_AvatarDistanceCheckInterval <= 0)
            _AvatarDistanceCheckInterval = 5;
        Fetch(inPet.Geometry);
    }

    private void Fetch(string address) =>
        ResourceManager.Load(
            ArchiveOf(address),
            Loaded<Archive>.Then(this, OnResLoadingEvent),
            ResourceType.ASSET_BUNDLE,
            true
        );

    /// <summary>
    /// Called once per archive: the first answer is taken as the model and starts the texture's
    /// fetch, the second completes the pet. A failed load ends the chain, and no pet is made.
    /// </summary>
    public void OnResLoadingEvent(Archive? inArchive)
    {
        if (inArchive == null || mData == null)
            return;
        if (mPetPfBundle == null)
        {
            mPetPfBundle = inArchive;
            Fetch(mData.Texture);
            return;
        }
        mPetTxBundle = inArchive;
        CreatePetFromBundle();
    }

    public void CreatePetFromBundle()
    {
        if (mData == null || mPetPfBundle == null || mPetTxBundle == null)
            return;
        if (
            BundleLoader.LoadGameObject(mPetPfBundle, AssetOf(mData.Geometry)) is not { } template
            || template.Root.Copy(Vector3.Zero, Quaternion.Identity) is not { } made
        )
            return;
        // A copy without a PurchasedPet component is of no use here and would otherwise stay in
        // the scene.
        if (made.Get<PurchasedPet>() is not { } pet)
        {
            Destroy(made);
            return;
        }
        // These values go to the new pet, not to this one. Its mData is not set here, so its
        // SaveAsCurrent relies on these fields.
        pet._Name = mData.Name;
        pet._Type = mData.Type;
        pet._PfName = mData.Geometry;
        pet._TexName = mData.Texture;
        pet._FollowAvatar = true;
        pet._SkinTexture = BundleLoader.LoadTexture(mPetTxBundle, AssetOf(mData.Texture));
        pet.Owner.Name = "Pet";
        pet.SetHeadBone(HeadPath);
        // Without an avatar object the pet is still made, but it is not attached to anyone.
        if (AvAvatar.pObject != null)
            pet.SetAvatar(AvAvatar.pObject.Transform, true, true);
        pet.MoveToAvatar(false);
    }

    public void SetData(PetDataPet? inPet) => mData = inPet;

    public void SaveAsCurrent()
    {
        // An existing record is reused, so values not set below, such as Dirtiness and the
        // accessory's addresses, survive the save.
        mData ??= new PetDataPet();
        mData.Geometry = _PfName;
        mData.Texture = _TexName;
        mData.Type = _Type;
        mData.Name = _Name;
        PetData.SaveCurrent(mData);
    }

    public void SetNoCurrentPet()
    {
        mData = null;
        PetData.SaveCurrent(null);
    }

    public string GetPetType() => _Type;

    public void LoadData()
    {
        // A texture that has already been set, for instance by CreatePetFromBundle, takes
        // precedence over the one on the model.
        if (_SkinTexture == null && Owner.GetBelow<Renderer>() != null)
            _SkinTexture = Utilities.GetObjectTexture(Owner, 0);
    }

    public override void ChangeTexture(Texture? inTexture) => Utilities.SetObjectTexture(Owner, 0, inTexture);

    /// <summary>A tap on the child's own pet plays one of five tricks, unless one is playing.</summary>
    public void OnPointerUp(PointerEvent e)
    {
        if (mTrickAnimPlaying || mAvatar == null || !AvAvatar.IsCurrentPlayer(mAvatar.Owner))
            return;
        string[] tricks =
        [
            _AnimNameTrick360,
            _AnimNameTrickDance,
            _AnimNameTrickDoubleJump,
            _AnimNameTrickForwardFlip,
            _AnimNameTrickTurnStyle,
        ];
        var trick = tricks[Chance.Range(0, tricks.Length)];
        PlayAnim(trick, 0, 1, 1);
        mTrickAnimPlaying = true;
        var clip = animation == null ? null : animation.Find(trick);
        // The lock lasts as long as the clip. If the clip cannot be found the delay is 0, so that
        // the pet does not stay locked.
        CallLater(nameof(EnableTrickAnims), clip == null ? 0 : clip.Length);
    }

    public void EnableTrickAnims() => mTrickAnimPlaying = false;

    /// <summary>
    /// Plays _AnimSeq inLoops times. Since the count is only checked at the end of a pass, 0 also
    /// plays one full pass. An empty sequence changes nothing.
    /// </summary>
    public void DoAnimSeq(int inLoops)
    {
        if (_AnimSeq.Length == 0)
            return;
        mCurSeqIdx = 0;
        mNumAnimSeqLoop = inLoops;
        PlayOfSequence();
    }

    public void StopAnimSeq()
    {
        // With both values at -1, ActionDone ignores the end of an action that is still running.
        mNumAnimSeqLoop = -1;
        mCurSeqIdx = -1;
        SetState(Character_State.idle);
    }

    /// <summary>
    /// Moves the sequence on when the action begun by PlayOfSequence is done. With three clips and
    /// two loops, the index runs 0, 1, 2, the count drops to 1, the index runs 0, 1, 2 again, the
    /// count drops to 0 and the index becomes -1.
    /// </summary>
    public override void ActionDone(Character_Action inAction, bool inEnded, Transform? inObject)
    {
        if (inAction != Character_Action.userAction1 || mNumAnimSeqLoop == -1 || mCurSeqIdx < 0)
            return;
        if (++mCurSeqIdx >= _AnimSeq.Length)
        {
            if (--mNumAnimSeqLoop < 1)
            {
                mCurSeqIdx = -1;
                return;
            }
            mCurSeqIdx = 0;
        }
        PlayOfSequence();
    }

    /// <summary>
    /// Water comes before speed: a pet in water swims however fast it moves. On land, with a run
    /// speed of 10, it runs from 10 upwards and walks at 9.
    /// </summary>
    public override void PlayMoveAnimation() =>
        PlayAnim(
            pWaterObject != null ? _AnimNameSwim
                : mMoveSpeed >= _RunSpeed ? _AnimNameRun
                : _AnimNameWalk,
            -1,
            1,
            0
        );

    public override void PlayIdleAnimation()
    {
        mIdleAnimName = GetIdleAnimationName();
        // A new speed is drawn at each start, so that several pets do not idle in step.
        _IdleAnimSpeed = Chance.Range(.8f, 1.2f);
        PlayAnim(mIdleAnimName, -1, _IdleAnimSpeed, 0);
    }

    public override void DoFidget()
    {
        if (pWaterObject != null)
            return;
        // Lots below .3 play the first fidget and those from .3 to below .6 the second; .45 gives
        // the second, .8 gives none.
        var lot = Chance.Value;
        if (lot < .6f)
            PlayAnim(lot < .3f ? _AnimNameFidget01 : _AnimNameFidget02, 0, 1, 1);
    }

    /// <summary>
    /// Needs mCurSeqIdx to be a valid index. The clip runs under userAction1, the one action
    /// ActionDone listens for; without it the sequence would stop after this clip.
    /// </summary>
    private void PlayOfSequence()
    {
        DoAction(transform, Character_Action.userAction1);
        PlayAnim(_AnimSeq[mCurSeqIdx], 0, 1, 1);
    }

    /// <summary>
    /// The first two segments name the archive: "a/b/c" gives "a/b".
    /// </summary>
    private static string ArchiveOf(string address) => string.Join('/', address.Split('/').Take(2));

    /// <summary>
    /// The third segment names the asset: "a/b/c" gives "c", and "a/b" gives an empty name.
    /// </summary>
    private static string AssetOf(string address) => address.Split('/') is [_, _, var asset, ..] ? asset : "";
}
