namespace DEZidaz.Pet.Activity;

/// <summary>
/// Bath activity: the child picks a soap, rubs the pet with the sponge until it is covered in foam, and turns on the
/// shower. The pet then shakes itself dry and spins round, gleaming.
/// </summary>
public partial class BathManager : ActivityManager
{
    public const string Bathed = "BatheWumbles";

    private const float Clean = .98f;

    public UISelectPetBath? _BathUI;
    public PetBathSponge? _BathSponge;
    public PetBathShower? _BathShower;
    public PetBathBuffer? _BathBuffer;

    /// <summary>Name of the bone around which the foam is placed.</summary>
    public string _SoapParticleAttachBoneName;
    public SceneObject? _BathCameraContainer;
    public Camera? _BathCamera;
    public float _BubleEmissionRate = .25f;

    /// <summary>Share of the maximum foam that is needed before the shower works.</summary>
    public float _SpongeDonePercentage = .4f;

    /// <summary>Duration in seconds and speed in degrees per second of the final spin.</summary>
    public float _RotateTime = 8;
    public float _RotateSpeed = 60;
    public float _WashOffTime = 4;
    public TutorialManager? m_TutorialManager;
    public Particles? _SparkEmitter;
    public Particles? _ShakeEmitter;
    public Particles? _ShowerEmitter;
    public Particles? _WaterFallSprayEmitter;

    /// <summary>Clickable props.</summary>
    public ObjectClickable? _ShowerPull;
    public ObjectClickable? _Sponge;
    public ObjectClickable? _BufferArm;
    public ObjectClickable? _SpongeArm;
    public ObjectClickable? _Buffer;
    public SoundClip? _SparkleSFX;

    /// <summary>Played after the shower, when the polishing brush appears.</summary>
    public SoundClip? _PolishVO;
    public SoundClip? _BkgMusic;
    public string _AmbientPool;
    public string _SFXPool;

    /// <summary>Where the pet stands; defaults to the scene's start marker for pets.</summary>
    public Transform? _PetBathMarker;
    public Transform? _ExitMarker;

    /// <summary>Clickable scene object that leads to the bath; disabled during it.</summary>
    public Collider? _Highlighter;

    private bool mCanPolish;
    private string[] mPetFidgetAnim = [];
    private bool mHasPet;
    private Camera? mOwnCamera;

    [Living]
    public RaisedPet? pPet
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>True once the pet has been polished for long enough.</summary>
    [NotInScene]
    public bool pBufferDone { get; set; }

    /// <summary>True from the start of the shower until the pet's final spin is over.</summary>
    public bool pRunningBathAnimSequence { get; private set; }

    /// <summary>True if the pet has had its bath on this visit.</summary>
    public bool pIsBathCompleted { get; private set; }

    /// <summary>True while the polishing brush can be picked up, unless the child has already chosen the next soap.</summary>
    public bool pCanPolish =>
        _Buffer.OrNull() is { _Active: true, Owner.IsActive: true }
        && _BathSponge.OrNull() is not { pCanStartBrushing: true };

    public BathBubbleLayer3D pBubbleLayer => _BathUI!._BubbleLayer;

    public override SoundClip? FindNextStep(SoundClip? inChoose)
    {
        if (pRunningBathAnimSequence || _BathSponge.OrNull() is not { pIsInUse: false } sponge)
            return null;
        if (pCanPolish && !pIsSentToShop)
            return _PolishVO;
        if (!sponge.pCanStartBrushing)
            return inChoose;
        return pBubbleLayer.IsDone(_SpongeDonePercentage) ? sponge._EnoughSoapVO : _BathUI!._ScrubVO;
    }

    public override void SetUIState(WidgetState inState)
    {
        base.SetUIState(inState);
        if (_BathUI != null)
            _BathUI.pState = inState;
    }

    /// <summary>Slides the soap tray in.</summary>
    public void OfferSoap() => OpenTray();

    public void SetObjectClickable(bool inShowerPull, bool inBuffer, bool inSponge, bool inBufferArm, bool inSpongeArm)
    {
        foreach (
            var (thing, on) in new[]
            {
                (_ShowerPull, inShowerPull),
                (_Buffer, inBuffer),
                (_Sponge, inSponge),
                (_BufferArm, inBufferArm),
                (_SpongeArm, inSpongeArm),
            }
        )
            if (thing != null)
                thing._Active = on;
        if (_Sponge != null && _Sponge.Get<Collider>() is { } sponge)
            sponge.Enabled = inSponge;
    }

    public void SelectShower(bool inOn)
    {
        if (!inOn)
        {
            SetObjectClickable(true, mCanPolish, true, false, false);
            SetUIState(WidgetState.INTERACTIVE);
            return;
        }
        if (pPet is { } pet)
        {
            pet.UpdateActionMeters(PetActions.BATH, 1, true);
            if (pet.GetMeterValue(RaisedPetMeterType.CLEANESS) < Clean)
            {
                pet.SetMeter(RaisedPetMeterType.CLEANESS, 1);
                pet.SaveData();
            }
        }
        SetObjectClickable(false, false, false, false, false);
        SetUIState(WidgetState.NOT_INTERACTIVE);
    }

    public void SelectSponge(bool inOn)
    {
        if (inOn)
            SetObjectClickable(true, false, false, false, true);
        else
            SetObjectClickable(true, mCanPolish && pBubbleLayer.GetPercentCovered() == 0, true, false, false);
    }

    public void SelectBuffer(bool inOn)
    {
        if (inOn)
        {
            CloseTray();
            SetObjectClickable(false, false, true, true, false);
            SetUIState(WidgetState.DISABLED);
            return;
        }
        // End the polishing animation, in which the pet closes its eyes.
        pPet?.PlayAnim(pPet._AnimBathFidget, 1, 1, 0);
        if (pBufferDone && pPet is { } pet)
        {
            StartRoutine(Spin());
            mCanPolish = false;
            SetObjectClickable(false, false, false, false, false);
            SoundChannel.Play(_SparkleSFX, _SFXPool, true);
            pet.SetFidgetOnOff(false);
        }
        else
        {
            SetUIState(WidgetState.INTERACTIVE);
            SetObjectClickable(true, true, true, false, false);
        }
        if (_Buffer != null)
            _Buffer.Owner.Send("DoReset");
    }

    /// <summary>Called when the holder of a tool is tapped: puts the tool back.</summary>
    public void SelectArm(SceneObject inArm)
    {
        if (_BufferArm != null && inArm == _BufferArm.Owner)
        {
            SelectBuffer(false);
            if (_Buffer != null)
                _Buffer.Owner.Send("UnSelect");
        }
        else if (_SpongeArm != null && inArm == _SpongeArm.Owner)
        {
            SelectSponge(false);
            if (_Sponge != null)
                _Sponge.Owner.Send("UnSelect");
        }
    }

    /// <summary>Places the foam around a bone, or around the pet's root if there is no such bone.</summary>
    public void AddBubbleOnBone(string inBoneName)
    {
        if (pPet is not { } pet)
        {
            ZVDebug.Log(inBoneName + " not found");
            return;
        }
        pBubbleLayer.AddBubble3D(
            pet.FindBoneTransform(inBoneName) is { } bone ? bone : pet.Transform,
            _BubleEmissionRate
        );
    }

    public override void Exit()
    {
        if (_Highlighter != null)
            _Highlighter.Enabled = true;
        if (pIsBathCompleted)
            RaisedPetManager.pCheckPetAge = true;
        SoundChannel.StopPool(_AmbientPool);
        foreach (var effect in new[] { _SparkEmitter, _ShakeEmitter, _ShowerEmitter, _WaterFallSprayEmitter })
            if (effect != null)
                ShowParticle(effect, false);
        StopRoutines();
        pBubbleLayer.ClearBubble();
        mCanPolish = false;
        pIsBathCompleted = false;
        GiveBack();
        Destroy(Owner.Root);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_BathCamera == null && _BathCameraContainer != null)
            _BathCamera = _BathCameraContainer.GetBelow<Camera>(inactive: true);
        if (_BathCamera != null)
            _BathCamera.Owner.Active = true;
        StartRoutine(SetUp());
    }

    /// <summary>Restores pet, avatar and cameras, even if the child leaves in the middle of the bath.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mHasPet && !Stage.IsClosing)
            GiveBack();
    }

    private void TakePet(RaisedPet pet)
    {
        pPet = pet;
        mHasPet = true;
        mOwnCamera = pet.GetCamera();
        if (mOwnCamera != null && mOwnCamera != _BathCamera)
            mOwnCamera.Owner.Active = false;
        if (_BathCamera != null)
            pet.SetCamera(_BathCamera);
        pet.SetBathScale();
        pet.SetFollowAvatar(false);
        pet.SetCanBePetted(false);
        var place = _PetBathMarker == null ? RaisedPetManager.pInstance?._PetStartMarker : _PetBathMarker;
        if (place != null)
            pet.Transform.TakePlaceOf(place);
        mPetFidgetAnim = pet._FidgetAnim;
        pet._FidgetAnim = [pet._AnimBathFidget];
        pet.SetClickableActive(false);
    }

    private void GiveBack()
    {
        if (!mHasPet)
            return;
        mHasPet = false;
        if (_BathCamera != null)
            _BathCamera.Owner.Active = false;
        if (mOwnCamera != null)
            mOwnCamera.Owner.Active = true;
        if (pPet is { } pet)
        {
            pet.SetCamera(mOwnCamera);
            pet.RestoreScale();
            pet._FidgetAnim = mPetFidgetAnim;
            pet.SetFidgetOnOff(true);
            pet.SetFollowAvatar(true);
            pet.SetClickableActive(true);
        }
        if (AvAvatar.pObject == null)
            return;
        AvAvatar.SetOnlyAvatarActive(mWasAvatarShown);
        if (_ExitMarker != null)
            AvAvatar.SetPosition(_ExitMarker);
    }
}
