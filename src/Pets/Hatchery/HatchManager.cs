/*
 * Takes the current egg from the hatchery's opening to the closing of the painting module.
 * OnEnable begins only if the current pet is an egg in hand or hatching; otherwise the component
 * turns itself off until OnActivate enables it again. Control then runs through ShowCutScene,
 * OnCutSceneDone and a delay to OnStepComplete, which runs the first of m_StepActions. The
 * painting module's EggManager does the hatching itself and reports back through its events, until
 * OnExitPaintModule deactivates the whole hatchery object.
 */
namespace DEZidaz.Pet.Hatching;

using System.Collections;
using DEZidaz.Cutscene;

/// <summary>
/// Controls the hatching of the current egg as a sequence of steps, which the scene defines. The child may go back, so
/// steps can run more than once.
/// </summary>
public class HatchManager : Component
{
    /// <summary>Where the painting module is placed.</summary>
    public SceneObject _Marker;

    /// <summary>Where the avatar is placed afterward.</summary>
    public Transform? _ExitMarker;

    /// <summary>Clickable object of the hatchery, disabled during the hatching.</summary>
    public Collider? _BowlCollider;
    public RaisedPetStage m_PetCutSceneStage;
    public UI? m_StartUI;
    public string m_NameSelectionUIName;
    public CutsceneManager? m_CutSceneManager;
    public CallList[] m_StepActions = [];
    /// <summary>
    /// Index of the step that ran last; -1 means that none has run, so the first OnStepComplete
    /// runs step 0.
    /// </summary>
    public int m_StepIndex = -1;

    /// <summary>Key of the scene to load when the child goes back from the first step.</summary>
    public string m_ExitSceneNameKey;
    public TutorialManager? _TutorialManagerRef;
    public string _TutorialAsyncNameMessage = "Step1";
    public string _TutorialAsyncPaintMessage = "Step2";
    public string _TutorialAsyncPuzzleMessage = "Step3";
    public string _TutorialAsyncDoneMessage = "FirstHatchDone";
    public SceneObject? m_Egg;
    public float m_HatchStepStartDelay = 2;
    public AudioSequencer m_HatchIntroVO = new();
    public AudioSequencer m_NameIntroVO = new();

    private EggManager? mEggManager;
    private SceneObject? mCutSceneObject;
    /// <summary>
    /// Kept after loading, because OnExitPaintModule needs the same address to unload the archive.
    /// </summary>
    private string? mPaintModulePath;
    private SceneObject? mNameScreen;

    /// <summary>True once the painting module has closed.</summary>
    public bool pExitedHatch { get; private set; }

    /// <summary>
    /// False without a tutorial manager, so code that has checked this may use _TutorialManagerRef
    /// without a null check.
    /// </summary>
    public bool pIsTutorialPending => _TutorialManagerRef != null && !_TutorialManagerRef.TutorialComplete();

    public void SetStartUI(bool inVisible)
    {
        if (m_StartUI == null)
            return;
        m_StartUI.Owner.Active = inVisible;
        m_StartUI.pVisible = inVisible;
    }

    public void OnStepComplete()
    {
        // The index moves before the step runs, so a step that completes at once continues from
        // its own position. After the last step, or with an empty list, nothing happens.
        if (m_StepIndex < m_StepActions.Length - 1)
            m_StepActions[++m_StepIndex].Run();
    }

    public void OnStepBack()
    {
        // From step 2 this runs step 1 again; from step 0, or before any step has run, it leaves
        // for the exit scene.
        if (m_StepIndex > 0)
            m_StepActions[--m_StepIndex].Run();
        else
            Ways.Go(m_ExitSceneNameKey);
    }

    public void LoadNameSelectionUI()
    {
        // Steps can repeat, so an existing name screen is kept, and neither the tutorial message
        // nor the voice-over is started again.
        if (
            mNameScreen != null
            || ResourceManager.LoadAssetFromResources<Template>(m_NameSelectionUIName) is not { } template
        )
            return;
        mNameScreen = template.Copy();
        mNameScreen.Name = m_NameSelectionUIName;
        if (mNameScreen.GetBelow<UIPetNameSelect>() is { } screen)
            screen._MsgObject = Owner;
        if (pIsTutorialPending)
            _TutorialManagerRef!.TutorialManagerAsyncMessage(_TutorialAsyncNameMessage);
        else
            m_NameIntroVO.Play(Owner);
    }

    public void OnNameSelected(string inName)
    {
        // The name is stored while the pet is still an egg. Christening.Await marks only a newborn
        // with an empty name, and the certificate asks for a name only in that case.
        if (RaisedPetManager.pCurPetData is { } egg)
        {
            egg.Name = inName;
            egg.SaveData();
        }
        OnStepComplete();
    }

    public void LoadPaintUI()
    {
        mPaintModulePath = GameConfig.GetKeyData("PaintModule");
        if (mEggManager != null || !TryReadAddress(mPaintModulePath, out var bundle, out var asset))
            return;
        UICursorManager.SetCursor("Loading", true);
        ResourceManager.LoadAssetFromBundle(
            bundle,
            asset,
            Loaded<Template>.Then(this, PaintModuleLoadComplete),
            typeof(Template)
        );
    }

    /// <summary>
    /// Removes the module without EggManager.Exit, so OnExitPaintModule isn't called and the
    /// hatchery stays active. Clearing the field lets LoadPaintUI load the module again.
    /// </summary>
    public void ExitPaintUI()
    {
        if (mEggManager == null)
            return;
        Destroy(mEggManager.Owner);
        mEggManager = null;
    }

    public void DestroyCutsceneObject()
    {
        if (mCutSceneObject != null)
            Destroy(mCutSceneObject);
        mCutSceneObject = null;
    }

    public void SetEggActive(bool inActive)
    {
        if (m_Egg != null)
            m_Egg.Active = inActive;
    }

    public void EnableCollider(bool inEnable)
    {
        if (_BowlCollider != null)
            _BowlCollider.Enabled = inEnable;
    }

    /// <summary>Disables the egg on display while the egg is being hatched.</summary>
    public void DisablePedestalEgg(bool inDisable)
    {
        // EggColored sits on the parent object. An egg in hand, or no current pet, fails the stage
        // check, and the display then keeps its state.
        if (
            RaisedPetManager.pCurPetData?.pStage == RaisedPetStage.HATCHING
            && Owner.Parent?.Get<EggColored>() is { } shown
        )
            shown.Enabled = !inDisable;
    }

    /// <summary>Called when the level has loaded, so that the pets are known.</summary>
    public void OnActivate() => Enabled = true;

    public virtual void OnCutSceneDone()
    {
        SetEggActive(true);
        StartRoutine(BeginSteps());
    }

    /// <summary>
    /// EggManager.Exit calls this before it destroys its own object, so mEggManager can still be
    /// used to unsubscribe here.
    /// </summary>
    public void OnExitPaintModule(bool inIsDirty)
    {
        EnableCollider(true);
        if (mEggManager != null)
            mEggManager._OnExitPaintModule -= OnExitPaintModule;
        if (_ExitMarker != null)
            AvAvatar.SetPosition(_ExitMarker);
        pExitedHatch = true;
        DisablePedestalEgg(false);
        Owner.Active = false;
        if (TryReadAddress(mPaintModulePath, out var bundle, out _))
            ResourceManager.Unload(bundle);
    }

    public void MarkTutorialComplete()
    {
        // Unsubscribes itself, so the tutorial gets its final message from this event once. It
        // comes when hatching begins, before the gender is chosen.
        if (mEggManager != null)
            mEggManager.OnHatchStart -= MarkTutorialComplete;
        if (pIsTutorialPending)
            _TutorialManagerRef!.TutorialManagerAsyncMessage(_TutorialAsyncDoneMessage);
    }

    public void CutSceneLoadComplete(Template? inFilm)
    {
        if (inFilm == null)
        {
            OnCutSceneDone();
            return;
        }
        // The steps don't start here: the film's AnimController gets this object as its message
        // receiver, and the copy stays until DestroyCutsceneObject.
        mCutSceneObject = inFilm.Copy();
        if (mCutSceneObject.GetBelow<AnimController>() is { } acts)
            acts._MessageObject = Owner;
        TakeOver();
    }

    public void PaintModuleLoadComplete(Template? inModule)
    {
        DestroyCutsceneObject();
        if (inModule == null)
        {
            // Without a module there is no EggManager.Exit to undo the pause from ShowCutScene, so
            // the avatar, its interface and the cursor are restored here.
            AvAvatar.SetUIActive(true);
            AvAvatar.pState = AvatarState.IDLE;
            UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
            return;
        }
        SetEggActive(false);
        var module = inModule.Copy(_Marker);
        module.Transform.ResetPlace();
        mEggManager = module.Get<EggManager>()!;
        mEggManager._OnExitPaintModule += OnExitPaintModule;
        mEggManager._MsgObject = Owner;
        if (pIsTutorialPending)
            mEggManager.OnHatchStart += MarkTutorialComplete;
        TakeOver();
        if (RaisedPetManager.pCurPetInstance is { } pet)
            Destroy(pet.Owner);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // A missing pet also ends up here. FirstEgg sends "OnActivate" once the nest has an egg in
        // a fitting stage; enabling the component then runs this method again. Since it can run
        // repeatedly, the name is added only if it isn't listed yet.
        if (RaisedPetManager.pCurPetData?.pStage is not (RaisedPetStage.EGGINHAND or RaisedPetStage.HATCHING))
        {
            if (!CommonLevel._ActivateObjectsOnLoad.Contains(Name))
                CommonLevel._ActivateObjectsOnLoad.Add(Name);
            Enabled = false;
            return;
        }
        DisablePedestalEgg(true);
        ShowCutScene();
    }

    protected override void Start()
    {
        base.Start();
        if (pIsTutorialPending)
            _TutorialManagerRef!.PlayTutorial();
        else
            m_HatchIntroVO.Play(Owner);
    }

    private void ShowCutScene()
    {
        AvAvatar.SetUIActive(false);
        AvAvatar.pState = AvatarState.PAUSED;
        // Only an egg in the stage m_PetCutSceneStage gets a film. With another stage, no
        // configured path or an unreadable address, the steps begin directly.
        var path =
            RaisedPetManager.pCurPetData!.pStage == m_PetCutSceneStage ? GameConfig.GetKeyData("EgglingCSAsset") : null;
        if (string.IsNullOrEmpty(path))
        {
            OnCutSceneDone();
        }
        else if (m_CutSceneManager != null)
        {
            m_CutSceneManager.Play(path, OnCutSceneDone);
        }
        else if (TryReadAddress(path, out var bundle, out var asset))
        {
            UICursorManager.SetCursor("Loading", true);
            ResourceManager.LoadAssetFromBundle(
                bundle,
                asset,
                Loaded<Template>.Then(this, CutSceneLoadComplete),
                typeof(Template)
            );
        }
        else
        {
            OnCutSceneDone();
        }
    }

    private IEnumerator BeginSteps()
    {
        yield return Wait.Seconds(m_HatchStepStartDelay);
        OnStepComplete();
    }

    private void TakeOver()
    {
        // EggManager.Exit turns the avatar's camera on again, and OnExitPaintModule the collider.
        if (AvAvatar.pAvatarCam != null)
            AvAvatar.pAvatarCam.Active = false;
        EnableCollider(false);
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    // Splits an address such as "RS_DATA/hatchery/PfPaintModule" into archive and asset; any further parts are ignored.
    private static bool TryReadAddress(string? address, out string bundle, out string asset)
    {
        bundle = "";
        asset = "";
        // Null or fewer than three parts gives false with both results empty. The example above
        // gives the archive "RS_DATA/hatchery" and the asset "PfPaintModule".
        if (address?.Split('/') is not [var place, var archive, var name, ..])
            return false;
        bundle = $"{place}/{archive}";
        asset = name;
        return true;
    }
}
