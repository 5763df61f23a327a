namespace DEZidaz.Pet.Hatching;

using System.Collections;
using DEZidaz.ImageData;
using DEZidaz.Tween;

/// <summary>Callback for when the painting module closes; isDirty is true if the egg was painted.</summary>
public delegate void ExitPaintModule(bool isDirty);

/// <summary>Controls an egg from painting to the birth certificate, and creates the pet.</summary>
public class EggManager : Component
{
    /// <summary>Achievement for the number of different kinds hatched.</summary>
    public const string KindHatched = "PetKinds";

    /// <summary>Initial value of a newborn's hunger meter; low, so that it wants to eat first.</summary>
    private const float Hungry = .4f;

    /// <summary>Meters by which a newborn sits higher than its egg. Otherwise the broken shell covers its mouth.</summary>
    private const float Seat = .05f;

    public UIEggPaint _UiEggPaint;
    public EggulatorEgg pEgg = new();

    /// <summary>Where the newborn pet appears.</summary>
    public SceneObject _MarkerEgg;

    /// <summary>Camera position during the hatching, with room above the egg.</summary>
    public Transform? _HatchView;

    /// <summary>Camera position while the pet is named, with room for the words.</summary>
    public Transform? _NamingView;

    /// <summary>Dialog for choosing the pet's gender; if null, it is random.</summary>
    public UIGenericDB? _UiGenderSelectDB;
    public SoundClip? _KnockVO;
    public SoundClip? _PetHatchSFX;
    public SoundClip? _NamePetVO;
    public SoundClip? _GenderSelectionVO;

    /// <summary>Seconds from the breaking of the shell to the certificate.</summary>
    public float _YawnTime = 4.9f;

    /// <summary>Key of the scene that follows the hatching.</summary>
    public string m_ExitSceneNameKey;

    /// <summary>The hatchery's object, which receives messages about the egg.</summary>
    public SceneObject? _MsgObject;

    public ExitPaintModule? _OnExitPaintModule;

    private bool mInitData = true;
    private bool mInitEgg;
    private float mYawnTimer;

    public event Action? OnHatchStart;

    public RaisedPetData? pData { get; private set; }
    public UIPetCertificate? pCertificate { get; private set; }
    public RaisedPet? pPet { get; private set; }

    /// <summary>True once the hatching has begun, so that the egg can't be painted any more.</summary>
    public bool pIsHatching { get; private set; }

    public void DoHatch()
    {
        if (pIsHatching)
            return;
        pIsHatching = true;
        OnHatchStart?.Invoke();
        StartRoutine(ChooseGender());
    }

    public void DoHatch(Gender inGender)
    {
        if (pData == null)
            return;
        if (RaisedPetManager.pInstance?.pPetMeter is { } meter)
        {
            meter.DetachFromToolbar();
            Destroy(meter.Owner);
            RaisedPetManager.pInstance.pPetMeter = null;
        }
        if (FindModel(inGender) is { } model)
        {
            pData.HatchPet(
                model._Prefab,
                _UiEggPaint.mIsDirty ? EggColors.Shade(pEgg.GetColorMap()) : null,
                model._Gender
            );
            pData.SetStateData(nameof(RaisedPetMeterType.HUNGER), Hungry);
            Christening.Await(pData);
            pData.SaveDataReal();
            CountKinds(pData);
        }
        RaisedPetManager.SetAndSaveCurrentType(pData.PetTypeID);
        RaisedPetData.UpdateActivePet(pData.PetTypeID, pData);
        RaisedPetManager.pCurPetData = null;
        RaisedPetManager.pInstance?.ResetData();
        var place = pEgg.mObject == null ? Transform : pEgg.mObject.Transform;
        RaisedPetManager.CreatePet(pData, place.Position, place.Rotation, Owner, "");
    }

    private static void CountKinds(RaisedPetData born)
    {
        var kinds = RaisedPetData
            .pInactivePets.Append(born)
            .Where(pet => pet.pStage >= RaisedPetStage.BABY)
            .Select(pet => pet.PetTypeID)
            .Distinct()
            .Count();
        AchievementNameIDMapConfig.pInstance?.SetAchievement(KindHatched, kinds);
    }

    public bool ShowGenderSelectionDB()
    {
        if (_UiGenderSelectDB == null)
            return false;
        _UiGenderSelectDB.Owner.Active = true;
        _UiGenderSelectDB.SetExclusive();
        if (_GenderSelectionVO != null)
            SoundChannel.Play(_GenderSelectionVO, Speech.Pool, true);
        return true;
    }

    public void OnGenderSelectMale() => Choose(Gender.Male);

    public void OnGenderSelectFemale() => Choose(Gender.Female);

    public void OnImageLoaded(ImageDataInstance? inImage) => pEgg.OnImageLoaded(inImage);

    public void OnPetReady(RaisedPet? inPet)
    {
        pPet = inPet;
        if (inPet != null)
        {
            inPet.Transform.TakePlaceOf(_MarkerEgg.Transform);
            inPet.Transform.Position += new Vector3(0, Seat, 0);
            inPet.SetFollowAvatar(false);
            // A tap on the pet would otherwise open its bedtime dialog while the child picks a name.
            inPet.SetClickableActive(false);
            if (pEgg.pPetTypeInfo != null)
                inPet.SetTypeInfo(pEgg.pPetTypeInfo);
            inPet.pMeterPaused = true;
            inPet.Owner.Active = false;
            inPet.SetBirthScale();
            // Copies of the pet, such as those for photos, start with these colors.
            if (pData is { Colors.Length: >= EggulatorEgg.NUM_EGG_COLORS } data)
                inPet._Colors = [.. Enumerable.Range(0, EggulatorEgg.NUM_EGG_COLORS).Select(data.GetColor)];
        }
        pEgg.pMsgObject = Owner;
        pEgg.DoHatch();
        Speech.Say(_KnockVO);
        MoveCamera(_HatchView);
    }

    public void OnEggBreakStart()
    {
        if (pPet != null)
        {
            pPet.Owner.Active = true;
            if (pPet.pAnimator is { } moves && moves.HasState(0, "Hatch"))
                pPet.PlayAnim("Hatch", 1, 1, 0);
            else
                pPet.Get<ClipPlayer>()?.Play("Hatch");
            Effects.Play(_PetHatchSFX);
        }
        mYawnTimer = _YawnTime;
    }

    public void OnYawnDone()
    {
        pCertificate = pData == null ? null : UIPetCertificate.Open(pData);
        if (pCertificate == null)
        {
            Exit();
            return;
        }
        var needsName = string.IsNullOrEmpty(pData!.Name);
        pCertificate.SetData(pPet, Owner, needsName);
        if (!needsName)
            return;
        if (_NamePetVO != null)
            SoundChannel.Play(_NamePetVO, Speech.Pool, true);
        MoveCamera(_NamingView);
    }

    /// <summary>Called by the certificate if the pet is named there.</summary>
    public void OnNameSelected(string inName)
    {
        if (pData != null)
            Christening.Christen(pData, inName);
    }

    public void OnPetCertificateExit()
    {
        if (pData != null)
            Christening.Finish(pData);
        Exit();
    }

    public void Exit()
    {
        _OnExitPaintModule?.Invoke(_UiEggPaint.mIsDirty);
        if (RaisedPetManager.pInstance != null)
            RaisedPetManager.pInstance.pCreateInstance = true;
        if (pPet != null)
            Destroy(pPet.Owner);
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        if (AvAvatar.pAvatarCam != null)
            AvAvatar.pAvatarCam.Active = true;
        AvAvatar.SetUIActive(true);
        AvAvatar.pState = AvatarState.IDLE;
        Destroy(Owner);
        Ways.Go(m_ExitSceneNameKey);
    }

    protected override void Update()
    {
        if (
            mInitData
            && RaisedPetManager.IsActivePetDataReady()
            && RaisedPetData.GetCurrentInstance(RaisedPetManager.pCurrentPetType) is { } data
        )
        {
            pData = data;
            mInitData = false;
            mInitEgg = true;
            pEgg.Init(data, Owner);
        }
        if (!pEgg.pIsReady || pData == null)
            return;
        if (mInitEgg)
        {
            mInitEgg = false;
            _UiEggPaint.mIsDirty = pEgg.pWasPainted;
            _UiEggPaint.SetVisibility(true, true);
        }
        if (mYawnTimer > 0 && (mYawnTimer -= Clock.Delta) <= 0)
        {
            mYawnTimer = 0;
            OnYawnDone();
        }
        pEgg.DoUpdate();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        pEgg.OnDisable();
    }

    private void MoveCamera(Transform? place)
    {
        if (place != null)
            Tween.MoveTo(
                _UiEggPaint._Camera.Owner,
                _UiEggPaint._Camera.Transform.Position,
                place.Position,
                new TweenParam(.8f, EaseType.EaseInOutSine)
            );
    }

    private IEnumerator ChooseGender()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        if (!ShowGenderSelectionDB())
            DoHatch(Chance.Range(0, 2) == 0 ? Gender.Male : Gender.Female);
    }

    private void Choose(Gender gender)
    {
        if (_UiGenderSelectDB == null || !_UiGenderSelectDB.Owner.Active)
            return;
        _UiGenderSelectDB.RemoveExclusive();
        _UiGenderSelectDB.Owner.Active = false;
        DoHatch(gender);
    }

    // Picks a baby model of this gender, or any model if there is none. Special eggs define which one.
    private RaisedPetResourceInfo? FindModel(Gender gender)
    {
        if (pEgg.pPetTypeInfo?._AgeData is not [{ _PetResList: { Length: > 0 } all }, ..])
        {
            Log.Error($"The pets of type {pData!.PetTypeID} have no model for a baby.");
            return null;
        }
        var fitting = Array.FindAll(all, one => one._Gender == gender);
        if (fitting.Length == 0)
            fitting = all;
        return fitting[
            pData!.IsSpecial()
                ? Math.Min(pData.pHatchResStartIdx / 2, fitting.Length - 1)
                : Chance.Range(0, fitting.Length)
        ];
    }
}
