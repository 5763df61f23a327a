namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.CommonInventory;

/// <summary>
/// Trick activity: the child selects a trick and traces its shape, then the pet performs it. That makes it hungry, and
/// the child may give it a treat.
/// </summary>
public partial class WumbleTrickManager : ActivityManager
{
    /// <summary>
    /// Framing: share of the picture's height that the pet fills and the viewport position of its feet, between the
    /// tray and the shape.
    /// </summary>
    private const float Share = .47f;
    private static readonly Vector2 mPlace = new(.41f, .17f);

    public UITrickTrace m_TraceHandler;
    public SceneObject? m_WumbleSpawnMarker;
    public Template m_TreatRef;

    /// <summary>Bone that the treat is attached to; if empty, the pet's root object.</summary>
    public string m_TreatParentName = "";

    /// <summary>Idle animation between tricks.</summary>
    public string m_WumbleIdleAnimName = "GlassIdle";
    public float m_HappienessDeltaValue;
    public float m_HungerDeltaValue;
    public SoundClip? m_RefuseVO;

    /// <summary>Voice-over that asks the child to trace the shape.</summary>
    public AudioSequencer _FollowVO = new();

    /// <summary>Voice-over that suggests a treat after the trick.</summary>
    public SoundClip? _TreatVO;
    public SoundClip? m_SFX_GiveTreat;

    /// <summary>Played when the pet catches the treat.</summary>
    public SoundClip? _EatSFX;
    public string m_WumbleTreatAnimName = "CatchTreat";
    public TutorialManager? m_TutorialManager;

    /// <summary>Camera that follows the pet's head during a trick.</summary>
    public Camera? m_MainCamera;
    public float m_LookAtSpeed = 15;
    public float m_RevertFromLookAtSpeed = 30;

    private Quaternion mCameraInitialRotation;
    private Routine? mLookAtIEnumarator;
    private string mWumbleTrickAnim = "";
    private SoundClip? mTraceCompleteVO;
    private SoundClip? mTrickSFX;
    private bool mIsWaitingForVoice;

    [Living]
    private RaisedPet? mPet
    {
        get => field.OrNull();
        set;
    }

    [Living]
    private SceneObject? mTraceLetterObj
    {
        get => field.OrNull();
        set;
    }

    [Living]
    private SceneObject? mTreatObject
    {
        get => field.OrNull();
        set;
    }

    [Living]
    private Camera? mOldCamera
    {
        get => field.OrNull();
        set;
    }

    private bool pIsEgg => mPet?.pData?.pStage == RaisedPetStage.EGGINHAND;

    public UIWumbleTrickSelect? pUIManager => m_UIMain as UIWumbleTrickSelect;

    /// <summary>True unless the hunger meter is empty.</summary>
    public bool pCanPerformTrick => mPet is { } pet && pet.GetMeterValue(RaisedPetMeterType.HUNGER) > 0;

    public override SoundClip? FindNextStep(SoundClip? inChoose) =>
        m_TraceHandler.Owner.Active ? _FollowVO._Clips.FirstOrDefault()
        : pUIManager.OrNull()?.m_TreatButton.OrNull() is { pVisible: true } ? _TreatVO
        : inChoose;

    public void OnTrickSelected(UIWidget? inWidget)
    {
        if (inWidget == null)
            return;
        var entry = inWidget.pData as InventorySelectItemData;
        pUIManager.OrNull()?.ClearSelection();
        if (pIsEgg)
        {
            PlayWumbleAnim("Wiggle", OpenTray);
            return;
        }
        if (!pCanPerformTrick)
        {
            Refuse();
            return;
        }
        Reset();
        if (entry?.pPrefResName.Split('/') is [var place, var archive, var name])
            ResourceManager.LoadAssetFromBundle(
                $"{place}/{archive}",
                name,
                Loaded<Template>.Then(this, OnShapeLoaded),
                typeof(Template)
            );
    }

    public void Refuse()
    {
        SetUIState(WidgetState.DISABLED);
        PlayVO(m_RefuseVO, true);
        PlayWumbleAnim("Refuse", () =>
        {
            mPet?.PlayIdleAnimation();
            SetUIState(WidgetState.INTERACTIVE);
            OpenTray();
        });
    }

    public void OnShapeLoaded(Template? inShape)
    {
        if (inShape == null)
            return;
        InitializeTrickInfo(inShape);
        StartTraceModule(inShape);
    }

    public void InitializeTrickInfo(Template inShape)
    {
        if (inShape.Root.GetBelow<TrickTraceInfo>(inactive: true) is not { } info)
            return;
        mWumbleTrickAnim =
            info.pTraceAnimNames.Length == 0 ? "" : info.pTraceAnimNames[Chance.Range(0, info.pTraceAnimNames.Length)];
        mTraceCompleteVO = info.pTraceVO;
        mTrickSFX = info.pTrickVO;
    }

    public void StartTraceModule(Template inShape)
    {
        mTraceLetterObj = inShape.Copy();
        m_TraceHandler.Owner.Active = true;
        m_TraceHandler.InitializeShape(mTraceLetterObj);
        m_TraceHandler.onGameComplete -= OnTraceComplete;
        m_TraceHandler.onGameComplete += OnTraceComplete;
        SetUIState(WidgetState.INTERACTIVE);
        EnableTreatButton(false);
        SayNext(_FollowVO, () => m_TraceHandler.Owner.Active);
    }

    public void OnTraceComplete()
    {
        m_TraceHandler.onGameComplete -= OnTraceComplete;
        m_TraceHandler.Owner.Active = false;
        if (mTraceCompleteVO == null)
        {
            PlayWumbleTrick(mWumbleTrickAnim);
            return;
        }
        SetUIState(WidgetState.DISABLED);
        mIsWaitingForVoice = true;
        if (PlayVO(mTraceCompleteVO, true) == null)
            BeginTrick();
    }

    public void PlayWumbleTrick(string inAnimation)
    {
        SetUIState(WidgetState.DISABLED);
        PlaySFX(mTrickSFX, true);
        PlayWumbleAnim(inAnimation, OnTrickComplete);
        StartLookAt();
    }

    public void OnTrickComplete()
    {
        Change(RaisedPetMeterType.HUNGER, m_HungerDeltaValue);
        StopLookAt();
        Reset();
        SetUIState(WidgetState.INTERACTIVE);
        EnableTreatButton(true);
        PlayVO(_TreatVO, true);
        OpenTray();
        mPet?.PlayIdleAnimation();
    }

    /// <summary>Called on sound events; starts the trick when the voice-over has ended.</summary>
    public void OnSnEvent(SoundEvent inEvent)
    {
        if (inEvent.mType is SoundEventType.STOP or SoundEventType.END && inEvent.mClip == mTraceCompleteVO)
            BeginTrick();
    }

    /// <summary>The shape is gone by now, so the child may choose again.</summary>
    public override void StartPetPlay() => OpenTray();

    public override void Reset()
    {
        if (m_TraceHandler != null)
        {
            m_TraceHandler.onGameComplete -= OnTraceComplete;
            m_TraceHandler.Reset();
            m_TraceHandler.Owner.Active = false;
        }
        Destroy(mTraceLetterObj);
        mTraceLetterObj = null;
    }

    public override void Exit()
    {
        if (mPet is { } pet)
        {
            pet.RestoreScale();
            pet.SetClickableActive(true);
            pet._IdleAnimName = pet._AnimNameIdle;
            pet.SetFidgetOnOff(true);
            pet.ResetFidgetTimer();
        }
        if (mOldCamera is { } camera)
            camera.Owner.Active = true;
        Destroy(Owner.Parent ?? Owner);
    }

    public void InitTutorial()
    {
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.PlayTutorial();
        else
            Introduce(() => mTraceLetterObj == null);
    }

    public void EnableTreatButton(bool inActive) => pUIManager.OrNull()?.EnableTreatButon(inActive);

    protected override void Start()
    {
        base.Start();
        StartRoutine(SetUp());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (pUIManager.OrNull() is { } screen)
            screen.OnTrickSelected -= OnTrickSelected;
    }

    private IEnumerator SetUp()
    {
        Reset();
        EnableTreatButton(false);
        if (pUIManager.OrNull() is { } screen)
            screen.OnTreatButtonPressed += GiveTreat;
        while (RaisedPetManager.pCurPetInstance == null)
            yield return null;
        mPet = RaisedPetManager.pCurPetInstance!;
        mPet.SetFidgetOnOff(false);
        mPet.ResetFidgetTimer();
        mPet._IdleAnimName = m_WumbleIdleAnimName;
        yield return null;
        mPet.SetFollowAvatar(false);
        // A tap on the pet would otherwise open its sleep dialog.
        mPet.SetClickableActive(false);
        mPet.SetState(Character_State.idle);
        if (!pIsEgg)
            mPet.SetPlayScale();
        mPet.PlayIdleAnimation();
        if (m_WumbleSpawnMarker != null)
            mPet.transform.TakePlaceOf(m_WumbleSpawnMarker.Transform);
        if (pUIManager.OrNull() is { } tray)
            tray.OnTrickSelected += OnTrickSelected;
        if (m_MainCamera == null)
            m_MainCamera = Camera.Main;
        else if (Camera.Main is { } other && other != m_MainCamera)
            TakeOver(other, mPet);
        if (m_MainCamera != null)
            mCameraInitialRotation = m_MainCamera.Transform.Rotation;
        InitTutorial();
        pIsReady = true;
    }

    private void Change(RaisedPetMeterType need, float delta)
    {
        mPet?.UpdateMeter(need, delta);
        mPet?.SaveData();
    }

    private void TakeOver(Camera other, RaisedPet pet)
    {
        mOldCamera = other;
        other.Owner.Active = false;
        m_MainCamera!.Owner.Active = true;
        m_MainCamera.Transform.Position = PetFrame.FindPlace(m_MainCamera, pet, Share, mPlace);
    }

    private void BeginTrick()
    {
        if (!mIsWaitingForVoice)
            return;
        mIsWaitingForVoice = false;
        PlayWumbleTrick(mWumbleTrickAnim);
    }
}
