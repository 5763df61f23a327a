namespace DEZidaz.Pet;

using System.Collections;

/// <summary>Eats, drinks and chews what it is given, or refuses it; each ends with a message about what was done.</summary>
public partial class RaisedPet
{
    private const Character_Action Refusal = Character_Action.userAction8;
    private const Character_Action Dance = Character_Action.userAction2;
    private const string Baby = "Baby";
    private const float UsualNose = .41f;
    private static readonly Vector3 BerryPlace = new(0, .5f, .8f);

    /// <summary>Where its clips look for things, at a pet of the middle age.</summary>
    private static readonly Dictionary<PetToyType, (Vector3 At, Vector3 Turn)> UsualPlaces = new()
    {
        [PetToyType.FOODBOWL] = (new Vector3(0, 0, .5f), default),
        [PetToyType.FOODCUP] = (new Vector3(0, .29f, .33f), default),
        [PetToyType.FOODBOTTLE] = (new Vector3(.05f, .02f, .04f), new Vector3(-60, 0, 0)),
        [PetToyType.CHEWTOY] = (new Vector3(0, -.06f, .02f), default),
        [PetToyType.TOW] = (new Vector3(0, -.07f, .02f), default),
        [PetToyType.BALL] = (new Vector3(0, -.12f, .02f), default),
    };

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

    /// <summary>Doesn't want to eat. Nobody refuses the first snack of its life.</summary>
    public bool pIsSated =>
        HasMood(Character_Mood.full) && pData?.GetSkillData(GetSkillName(PetActions.EATBOWL)) != null;

    public void ResetEatState() => (mBottleFeedStage, mBreathActionStage, mChewToy) = (-1, -1, false);

    public bool DoChewToy(Transform inToy)
    {
        ResetEatState();
        if (HasMood(Character_Mood.angry))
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
        if (!_ForceEat && !pIsBaby || pIsSated)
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
        if (!_ForceEat && pIsBaby || pIsSated)
            return Refuse(inBowl, false);
        DoEat(inBowl);
        PlayAnim("EatFoodBowl", 2, 1, 0);
        return true;
    }

    public bool DoEatCup(Transform inCup)
    {
        ResetEatState();
        AttachEatCup(inCup);
        if (HasMood(Character_Mood.full))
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
        if (HasMood(Character_Mood.angry) || HasMood(Character_Mood.tired))
            return Refuse(inBerry, true);
        mBreathActionStage = 0;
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

    public void DoDrop(Transform inObject)
    {
        inObject.Owner.SetParent(null);
        if (inObject.Get<Body>() is { } body)
            body.IsKinematic = false;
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
        if (inPlace != null)
            (inToy.LocalPosition, inToy.LocalEuler, inToy.LocalScale) = (
                inPlace._PositionOffset,
                inPlace._Rotation,
                inPlace._Scale
            );
    }

    public override void ActionDone(Character_Action inAction, bool inEnded, Transform? inObject)
    {
        if (inAction == Dance)
        {
            Report("OnActionDone", PetActions.DANCE);
            return;
        }
        if (inAction == Refusal)
        {
            Finish(PetActions.REFUSE, inObject);
        }
        else if (inAction == Character_Action.eat)
        {
            if (mChewToy)
                Finish(PetActions.CHEWTOY, inObject);
            else if (mBreathActionStage == 0)
                BreatheOut(inObject);
            else if (mBreathActionStage == 1)
                EndBreath(inObject);
            else if (mBottleFeedStage >= 0)
                Finish(PetActions.EATBOTTLE, inObject);
            else if (mFeedingFromCup)
                Finish(PetActions.EATCUP, inObject);
            else
                Finish(PetActions.EATBOWL, inObject);
        }
    }

    /// <summary>Called by its clips: what it drinks from shows.</summary>
    public void OnDrinkIdleAnimStarted() => ShowDrink(true);

    public void OnDrinkIdleAnimDone()
    {
        ShowDrink(false);
        OnDrinkIdleAnimationDone?.Invoke();
    }

    // As high as its nose is, compared with the middle age.
    private float mSize = 1;

    private void Measure()
    {
        if (FindBoneTransform(_Bone_Nose) is { } nose)
            mSize = transform.ToLocal(nose.Position).Y / UsualNose;
    }

    private bool pIsBaby => pCurAgeData?._Name == Baby;

    private bool Refuse(Transform thing, bool hides)
    {
        if (hides)
            thing.Owner.Active = false;
        DoAction(thing, Refusal);
        PlayAnim("Refuse");
        return false;
    }

    private void AttachToy(Transform toy, Transform? bone, PetToyType type)
    {
        if (bone != null)
            toy.Owner.SetParent(bone.Owner);
        SetToyData(toy, pCurAgeData?.GetToyData(type) ?? FindUsualPlace(type));
    }

    /// <summary>For a kind that says nothing of its own: all pets are built alike.</summary>
    private PetToyData? FindUsualPlace(PetToyType type) =>
        UsualPlaces.TryGetValue(type, out var place)
            ? new()
            {
                _PetToyType = type,
                _PositionOffset = place.At * (type is PetToyType.FOODBOWL or PetToyType.FOODCUP ? mSize : _WearScale),
                _Rotation = place.Turn,
                _Scale = new Vector3(_WearScale),
            }
            : null;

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
            berry.Position = Vector3.Lerp(berry.Position, nose.Position, Math.Min(1, 5 * Clock.Delta));
            yield return null;
        }
    }

    private void BreatheOut(Transform? berry)
    {
        DoEat(berry);
        mBreathActionStage = 1;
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
