namespace DEZidaz.Pet;

using System.Collections;

/// <summary>
/// Eats, drinks and chews what it is given, or refuses it; each ends with a message about what was done. After a berry it breathes out what
/// its kind can: fire, or soap bubbles.
/// </summary>
public partial class RaisedPet
{
    private const Character_Action Refusal = Character_Action.userAction8;
    private const Character_Action Dance = Character_Action.userAction2;
    private const string Baby = "Baby";

    /// <summary>Metres from the ground at a pet of the middle age.</summary>
    private const float UsualNose = .41f;

    /// <summary>Share of the rest of its way that a berry flies in a second.</summary>
    private const float BerryHaste = 5;

    // A berry is eaten first; then it breathes.
    private const int EatsBerry = 0;
    private const int Breathes = 1;

    /// <summary>The clip of a breath for whoever has had much practice.</summary>
    private const int BestBreath = 3;

    /// <summary>Before its mouth.</summary>
    private static readonly Vector3 BerryPlace = new(0, .5f, .8f);

    public string _AnimNameDrinkMilkshake = "DrinkMilkshake";

    /// <summary>It eats what belongs to other ages, too.</summary>
    [NotInScene]
    public bool _ForceEat;

    [NotInScene]
    public bool mChewToy;

    /// <summary>0 while it drinks from a bottle, else -1.</summary>
    [NotInScene]
    public int mBottleFeedStage = -1;

    [NotInScene]
    public bool mFeedingFromCup;

    /// <summary>-1 none, 0 eats the berry, 1 breathes.</summary>
    [NotInScene]
    public int mBreathActionStage = -1;

    /// <summary>A drink has been drunk.</summary>
    [NotInScene]
    public Action? OnDrinkIdleAnimationDone;

    // As high as its nose is, compared with the middle age.
    private float mSize = 1;

    /// <summary>Doesn't want to eat. Nobody refuses the first snack of its life.</summary>
    public bool pIsSated =>
        HasMood(Character_Mood.full) && pData?.GetSkillData(GetSkillName(PetActions.EATBOWL)) != null;

    private bool pIsBaby => pCurAgeData?._Name == Baby;

    // The breath follows the child's chosen kind, not the pet's own.
    private static RaisedPetTypeInfo? pChosenType =>
        RaisedPetManager.pConfigData?.FindRaisedPetTypeInfo(RaisedPetManager.pCurrentPetType);

    public void ResetEatState()
    {
        mBottleFeedStage = -1;
        mBreathActionStage = -1;
        mChewToy = false;
    }

    public bool DoChewToy(Transform inToy)
    {
        ResetEatState();
        if (!Takes(PetToyType.CHEWTOY))
            return Refuse(inToy, true);
        mChewToy = true;
        AttachChewToy(inToy);
        DoEat(inToy);
        PlayAnim(Chance.Range(0, 2) == 0 ? "ShakeHeadChewToy01" : "ShakeHeadChewToy02", 1, 1, 0);
        return true;
    }

    public bool DoEatBottle(Transform inBottle)
    {
        ResetEatState();
        if (!Takes(PetToyType.FOODBOTTLE))
            return Refuse(inBottle, true);
        AttachEatBottle(inBottle);
        mBottleFeedStage = 0;
        DoEat(inBottle);
        PlayAnim("DrinkBottle");
        return true;
    }

    public bool DoEatBowl(Transform inBowl)
    {
        ResetEatState();
        AttachEatBowl(inBowl);
        if (!Takes(PetToyType.FOODBOWL))
            return Refuse(inBowl, false);
        DoEat(inBowl);
        PlayAnim("EatFoodBowl", 2, 1, 0);
        return true;
    }

    public bool DoEatCup(Transform inCup)
    {
        ResetEatState();
        AttachEatCup(inCup);
        if (!Takes(PetToyType.FOODCUP))
            return Refuse(inCup, false);
        mFeedingFromCup = true;
        DoEat(inCup);
        PlayAnim(_AnimNameDrinkMilkshake);
        return true;
    }

    public bool DoEatBerry(Transform inBerry)
    {
        ResetEatState();
        inBerry.Position = transform.ToWorld(BerryPlace);
        if (!Takes(PetToyType.FOODFIREBERRY))
            return Refuse(inBerry, true);
        mBreathActionStage = EatsBerry;
        DoEat(inBerry);
        PlayAnim(GetEatBerryAnimName(), 1, 1, 0);
        StartRoutine(Catch(inBerry));
        return true;
    }

    public void DoPickUp(Transform inObject)
    {
        AttachPickup(inObject);
        if (inObject.Get<Body>() is { } body)
            body.IsKinematic = true;
    }

    public virtual void AttachChewToy(Transform inToy) =>
        AttachToy(inToy, FindBoneTransform(_Bone_Nose), PetToyType.CHEWTOY);

    public virtual void AttachEatBottle(Transform inBottle) =>
        AttachToy(inBottle, FindBoneTransform(_Bone_RFinger), PetToyType.FOODBOTTLE);

    public virtual void AttachEatCup(Transform inCup) => AttachToy(inCup, transform, PetToyType.FOODCUP);

    public virtual void AttachEatBowl(Transform inBowl) => AttachToy(inBowl, transform, PetToyType.FOODBOWL);

    public void AttachPickup(Transform inObject) => AttachToy(inObject, FindBoneTransform(_Bone_Nose), PetToyType.BALL);

    public void AttachTOW(Transform inRope) => AttachToy(inRope, FindBoneTransform(_Bone_Nose), PetToyType.TOW);

    /// <summary>Without a place of its own the toy stays as it is.</summary>
    public static void SetToyData(Transform inToy, PetToyData? inPlace)
    {
        if (inPlace == null)
            return;
        inToy.LocalPosition = inPlace._PositionOffset;
        inToy.LocalEuler = inPlace._Rotation;
        inToy.LocalScale = inPlace._Scale;
    }

    public override void ActionDone(Character_Action inAction, bool inEnded, Transform? inObject)
    {
        if (inAction == Dance)
            Report("OnActionDone", PetActions.DANCE);
        else if (inAction == Refusal)
            Finish(PetActions.REFUSE, inObject);
        else if (inAction != Character_Action.eat)
            return;
        else if (mBreathActionStage == EatsBerry)
            BreatheOut(inObject);
        else if (mBreathActionStage == Breathes)
            EndBreath(inObject);
        else
            Finish(
                mChewToy ? PetActions.CHEWTOY
                    : mBottleFeedStage >= 0 ? PetActions.EATBOTTLE
                    : mFeedingFromCup ? PetActions.EATCUP
                    : PetActions.EATBOWL,
                inObject
            );
    }

    /// <summary>Called by its clips: what it drinks from shows.</summary>
    public void OnDrinkIdleAnimStarted() => ShowDrink(true);

    public void OnDrinkIdleAnimDone()
    {
        ShowDrink(false);
        OnDrinkIdleAnimationDone?.Invoke();
    }

    public void BreathAttack(bool inOn)
    {
        foreach (var particles in pChosenType?._PrtBreathAttack ?? [])
        {
            // Made with the first breath.
            if (inOn && FindBoneTransform(particles) == null)
                ResourceManager.LoadAssetFromResources<Template>(particles)?.Copy(FindBoneTransform(_Bone_Nose)?.Owner);
            SetEmitter(particles, inOn);
        }
    }

    /// <summary>The better it can, the later the clip in its kind's list.</summary>
    public string GetBreathAttackAnimName()
    {
        var level = GetSkillLevel(GetBreathAttackSkill());
        return pChosenType?._AniBreathAttack.ElementAtOrDefault(level is 0 or 1 or 2 ? (int)level : BestBreath) ?? "";
    }

    public virtual PetActions GetBreathAttackAction() => PetActions.BREATHACTION;

    public virtual string GetBreathAttackSkill() => GetSkillInfo(PetSkills.BREATH);

    /// <summary>Turns its head away from something, or from an offer.</summary>
    internal void ShowRefusal(Transform? thing)
    {
        DoAction(thing, Refusal);
        PlayAnim("Refuse");
    }

    private static string GetEatBerryAnimName() =>
        pChosenType?._AniEatBerry is { Length: > 0 } clips ? clips[Chance.Range(0, Math.Min(2, clips.Length))] : "";

    private void Measure()
    {
        if (FindBoneTransform(_Bone_Nose) is { } nose)
            mSize = transform.ToLocal(nose.Position).Y / UsualNose;
    }

    private bool Takes(PetToyType thing) =>
        PetTaste.Takes(
            thing,
            (Character_Mood)mMood,
            _ForceEat || pIsBaby == (thing == PetToyType.FOODBOTTLE),
            pIsSated
        );

    private bool Refuse(Transform thing, bool hides)
    {
        if (hides)
            thing.Owner.Active = false;
        ShowRefusal(thing);
        return false;
    }

    private void AttachToy(Transform toy, Transform? bone, PetToyType type)
    {
        if (bone != null)
            toy.Owner.SetParent(bone.Owner);
        SetToyData(toy, pCurAgeData?.GetToyData(type) ?? ToyPlaces.Find(type, mSize, _WearScale));
    }

    private void Finish(PetActions action, Transform? thing)
    {
        mFeedingFromCup = false;
        Report("OnActionDone", action);
        if (thing != null)
            Destroy(thing.Owner);
    }

    /// <summary>It flies into its mouth.</summary>
    private IEnumerator Catch(Transform berry)
    {
        while (berry != null && berry.Owner.Active && FindBoneTransform(_Bone_Nose) is { } nose)
        {
            berry.Position = Vector3.Lerp(berry.Position, nose.Position, Math.Min(1, BerryHaste * Clock.Delta));
            yield return null;
        }
    }

    private void BreatheOut(Transform? berry)
    {
        DoEat(berry);
        mBreathActionStage = Breathes;
        if (berry != null)
            berry.Owner.Active = false;
        PlayAnim(GetBreathAttackAnimName(), 1, 1, 0);
        BreathAttack(true);
    }

    private void EndBreath(Transform? berry)
    {
        BreathAttack(false);
        Finish(GetBreathAttackAction(), berry);
    }

    private void ShowDrink(bool on)
    {
        if (mActionObject != null)
            mActionObject.Owner.Active = on;
    }
}
