/*
 * Runs a play session from enabling to exit. Update waits for a current pet, requests its
 * animations and, once Show has made the screen visible, calls StartPetPlay; after that it either
 * counts down to the pet's next home or carries the held item along. StartPetPlay notes the old
 * camera, meter position and pet settings before it changes them, and ExitPetPlay with Reset puts
 * them back, so a change to one side needs its counterpart on the other. The item in hand and the
 * dragging finger are shared with the touch handlers, the home index and the two camera poses with
 * SetHome.
 */
namespace DEZidaz.Pet.Activity;

using DEZidaz.AI;
using DEZidaz.CommonInventory;

/// <summary>
/// Screen for playing with a pet: the item in the child's hand, the play camera, and the homes between which an idle
/// pet wanders. The first home is close to the camera.
/// </summary>
public partial class UiPetPlaySelect : UIInventorySelect
{
    /// <summary>Distance in meters from the camera to the item in the child's hand.</summary>
    internal const float Reach = 1.2f;

    /// <summary>Height in meters above the pet's feet of its touch target.</summary>
    private const float Aim = .25f;

    /// <summary>Screen position of the held item while no finger drags it.</summary>
    internal static readonly Vector2 mRest = new(960, 170);

    public Camera _Camera;
    public Transform? _PetMarker;
    public Transform? _PetRotationMarker;
    public Transform? _ExitMarker;
    public Transform? _PetExitMarker;
    public SceneObject? _SoapBubbles;
    /// <summary>
    /// The order matters: index 0 is the home near the camera and index 1 the one on the grass,
    /// where play starts and ends. With fewer than two, SetHome rejects the grass index and changes
    /// nothing.
    /// </summary>
    public Transform[] _HomeObjects = [];

    /// <summary>Seconds until an idle pet wanders to its next home.</summary>
    public float _NextHomeTime = 10;
    public PetPlayManager _PetPlayManager;
    public string _AnimationBundleType = "";
    public bool _UseAI;
    public bool _UsePetPlayAI = true;
    public Vector2 _PetMeterUIPos;

    /// <summary>Camera offset, in its own space, for looking down at a pet that is close.</summary>
    public Vector3 _GlassDownOffsetPos = new(0, .6f, -.9f);

    /// <summary>Idle animations at the near home: standing, and face to face with the child.</summary>
    public string _GlassIdle = "IdleStand";
    public string _OnGlassIdle = "IdleSit";

    private int mDragObjectFingerID = -1;
    private bool mCameraSwitched;
    private bool mAnimationDownloaded;
    private bool mFollowAvatar = true;
    private (Vector3 Position, Quaternion Rotation) mGlassUpCamera;
    private Vector3 mGlassDownCameraPos;
    private Camera? mOldCam;
    private bool mOldHover;
    private bool mOldFly;
    private Vector3 mPetMeterUIPrevPos;
    private float mNextHomeTimer;

    static UiPetPlaySelect() => Stage.Resetting += () => pInstance = null;

    /// <summary>The instance that was enabled last.</summary>
    [Living]
    public static UiPetPlaySelect? pInstance
    {
        get => field.OrNull();
        private set;
    }

    [NotInScene]
    public bool mNextHomeTimerPaused { get; set; }

    [NotInScene]
    public int mCurrentHomeIdx { get; private set; }

    /// <summary>
    /// Changes only when SetHome is given the near home; elsewhere it keeps its last value, so test
    /// pIsFaceToFace rather than this alone.
    /// </summary>
    [NotInScene]
    public bool mOnGlass { get; private set; }

    [NotInScene, Living]
    public RaisedPet? pPet
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>The tray entry of the item in use.</summary>
    [NotInScene, Living]
    public UIWidget? pSelectedItem
    {
        get => field.OrNull();
        set;
    }

    [NotInScene, Living]
    public SceneObject? pObjectInHand
    {
        get => field.OrNull();
        set;
    }

    /// <summary>The item that the pet is using.</summary>
    [NotInScene, Living]
    public SceneObject? pGivenObject
    {
        get => field.OrNull();
        set;
    }

    [NotInScene]
    public PetToyType pObjectinHandType { get; private set; }

    [NotInScene]
    public bool mObjectAttachToMouse { get; set; }
    public bool pIsReady { get; private set; }

    internal Vector3 pPetsMiddle => pPet!.transform.Position + Vector3.UnitY * Aim;

    /// <summary>
    /// An egg keeps its scale: neither SetPlayScale nor RestoreScale is called for it. Without a
    /// pet this is false.
    /// </summary>
    private bool pIsEgg => pPet?.pData?.pStage == RaisedPetStage.EGGINHAND;

    public void SetPet(RaisedPet? inPet) => pPet = inPet;

    public SceneObject? GetHomeObject() =>
        mCurrentHomeIdx < _HomeObjects.Length ? _HomeObjects[mCurrentHomeIdx].Owner : null;

    /// <summary>Puts the pet, the camera and the screen into play mode.</summary>
    public virtual void StartPetPlay()
    {
        if (pPet is not { } pet)
            return;
        if (_UsePetPlayAI && pet.pAIActor is { } actor)
            actor.SetState(AIRaisedPetFSM.PET_PLAY);
        pet.SetCanBePetted(true);
        // Bath and tricks leave it clickable. After a message, a stroke would then open its sleep dialog, too.
        pet.SetClickableActive(false);
        pet._ForceEat = true;
        // These three must be read before the lines below overwrite them, the last one before
        // SetFollowAvatar(false) at the marker; the exit depends on the old values.
        mOldHover = pet._Hover;
        mOldFly = pet._CanFly;
        mFollowAvatar = pet._FollowAvatar;
        pet._Hover = false;
        pet._CanFly = false;
        if (_PetMarker != null)
        {
            pet.transform.TakePlaceOf(_PetMarker);
            pet.SetFollowAvatar(false);
        }
        pet.FallToGround();
        // Kept if already known, so that a repeated start can't record the play camera as the one
        // to return to.
        if (mOldCam == null)
            mOldCam = pet.GetCamera();
        pet.SetCamera(_Camera);
        if (mOldCam != null && mOldCam != _Camera)
            mOldCam.Owner.Active = false;
        pet.SetState(Character_State.idle);
        if (!pIsEgg)
            pet.SetPlayScale();
        pet._Move2D = false;
        pet._ActionDoneMessageObject = _PetPlayManager.Owner;
        // Comes before SetHome at the end: this attaches the homes' AI switched off, and SetHome
        // then enables that of the pet's home.
        if (_UseAI)
            BeginToThink(pet);
        if (RaisedPetManager.pInstance?.pPetMeter is { } meter)
        {
            // Detach first, so that the saved position belongs to the detached meter; ExitPetPlay
            // writes it back before attaching, in the reverse order.
            meter.DetachFromToolbar();
            mPetMeterUIPrevPos = meter.Transform.LocalPosition;
            meter.Transform.LocalPosition = new Vector3(_PetMeterUIPos, 0);
        }
        pVisible = true;
        AvAvatar.SetActive(false);
        LookAtHand();
        // Both poses must be taken before SetHome, which moves the camera. The looking-down
        // position is the offset transformed by this starting pose and then stays fixed, so
        // repeated changes of home don't shift it.
        mGlassUpCamera = (_Camera.Transform.Position, _Camera.Transform.Rotation);
        mGlassDownCameraPos = _Camera.Transform.ToWorld(_GlassDownOffsetPos);
        SetHome(OnGrass, false);
    }

    /// <summary>Leaves play mode and restores the previous state.</summary>
    public virtual void ExitPetPlay()
    {
        if (!pIsReady || pPet is not { } pet)
            return;
        if (!pIsEgg)
            pet.RestoreScale();
        if (RaisedPetManager.pInstance?.pPetMeter is { } meter)
        {
            meter.Transform.LocalPosition = mPetMeterUIPrevPos;
            meter.AttachToToolbar();
        }
        pVisible = false;
        AvAvatar.SetActive(true);
        AvAvatar.pState = AvatarState.IDLE;
        if (_ExitMarker != null)
            AvAvatar.SetPosition(_ExitMarker);
        // Its SetHome returns the play camera to the starting pose, from which the next session
        // records its poses again.
        Reset(pet);
        pet.SetCamera(mOldCam);
        if (mOldCam != null)
            mOldCam.Owner.Active = true;
        Owner.Active = false;
        if (_PetExitMarker != null)
        {
            pet.transform.TakePlaceOf(_PetExitMarker);
            pet.SetFollowAvatar(false);
        }
        // mFollowAvatar holds the setting from before play. Such a pet starts from the exit
        // marker, if there is one, and then goes to the avatar.
        if (mFollowAvatar && AvAvatar.pObject != null)
        {
            pet.SetFollowAvatar(true);
            pet.SetAvatar(AvAvatar.pObject.Transform, false, true);
            pet.MoveToAvatar();
        }
        RaisedPetManager.pCheckPetAge = true;
        if (_UseAI)
            pet.DetachAI();
        if (_UsePetPlayAI && pet.pAIActor is { } actor)
            actor.SetState(AIRaisedPetFSM.IDLE);
    }

    public void OnExit() => ExitPetPlay();

    /// <summary>
    /// Clears the progress flags, so that reactivating the screen loads the animations and starts
    /// play again. _UseAI is forced on, whatever the scene sets.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
        pInstance = this;
        _UseAI = true;
        mCameraSwitched = false;
        pIsReady = false;
        mAnimationDownloaded = false;
        pVisible = false;
    }

    protected override void OnDisable()
    {
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
        base.OnDisable();
    }

    protected override void Update()
    {
        if (RaisedPetManager.pCurPetInstance is not { } current)
            return;
        if (pPet == null)
            pPet = current;
        if (!mAnimationDownloaded)
        {
            LoadAnimations(current);
            return;
        }
        if (!pVisible)
            return;
        base.Update();
        // First visible tick of a session. pIsReady comes last, since ExitPetPlay takes it as
        // proof that the old state has been saved.
        if (!mCameraSwitched)
        {
            StartPetPlay();
            mCameraSwitched = true;
            pIsReady = true;
        }
        // The countdown stands still while something is held: with 4 of 10 seconds left at pickup,
        // 4 remain after the drop, unless SetHome restarts it.
        if (pObjectInHand == null)
            UpdateHomeTimer();
        else if (mObjectAttachToMouse)
            Carry(pObjectInHand);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name == "btnExit")
            ExitPetPlay();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null || widget.pData is not InventorySelectItemData)
            return;
        // pSelectedItem is set afterward, because a DropObject during this call would clear it.
        _PetPlayManager.OnItemSelected(widget);
        pSelectedItem = widget;
    }

    private void LoadAnimations(RaisedPet pet)
    {
        // Set before the load, which may end later in Show; otherwise Update would request it
        // again on the next tick.
        mAnimationDownloaded = true;
        var kinds = pet.GetTypeInfo()?._AnimationBundleData ?? [];
        if (_AnimationBundleType.Length == 0 || kinds.Length == 0 || pet.pAnimator is not { } animator)
        {
            Show();
            return;
        }
        UICursorManager.SetCursor("Loading", true);
        AvAvatar.SetUIActive(false);
        AvAvatar.pState = AvatarState.PAUSED;
        animator.LoadAnimatorController(_AnimationBundleType, kinds, Show);
    }

    private void Show()
    {
        // Loading may outlast the screen; a destroyed object compares equal to null here.
        if (this == null)
            return;
        pVisible = true;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        _Camera.Owner.Active = true;
    }

    private void BeginToThink(RaisedPet pet)
    {
        if (pet.AttachAI("PfAIWyrmling") is { } mind)
            mind.pMessageObject = _PetPlayManager.Owner;
        pet.Speed = 0;
        foreach (var home in _HomeObjects)
        {
            if (AIEntity.AttachAI(home.Owner, "PfAIHome") is not { } lure)
                continue;
            lure.DisableAI();
            lure.pMessageObject = _PetPlayManager.Owner;
        }
    }

    private void Reset(RaisedPet pet)
    {
        ZVInput.ResetInputAxes();
        pet._ActionDoneMessageObject = null;
        pet._ForceEat = false;
        // Back to the tray: otherwise it stays selected there, and is in the hand again as soon as the tray is refilled.
        ConsumeItem(false);
        // Must precede SetCanBePetted(false), since DropObject turns petting on. With false it
        // also leaves the pet's gaze alone.
        DropObject(false);
        pet.StandStill();
        pet.SetTOW(null);
        pet.SetCanBePetted(false);
        pet._Move2D = true;
        pet.StopLookAtObject();
        pet._Hover = mOldHover;
        pet._CanFly = mOldFly;
        SetHome(OnGrass, false);
        // Has to follow SetHome, which has just enabled this home's AI.
        EnableHomeAI(false);
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }
}
