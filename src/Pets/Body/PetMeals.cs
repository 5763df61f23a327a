namespace DEZidaz.Pet;

using System.Collections;

/// <summary>
/// Eating, drinking and chewing: the pet uses or refuses an item, and reports the finished action with a message.
/// </summary>
internal sealed class PetMeals(RaisedPet pet, PetBreath breath)
{
    public const Character_Action Refusal = Character_Action.userAction8;

    // Stages of a berry: eaten first, then breathed out as an effect.
    private const int EatsBerry = 0;
    private const int Breathes = 1;

    /// <summary>Share of the remaining distance that a berry covers per second on its way to the mouth.</summary>
    private const float BerryHaste = 5;

    /// <summary>Start position of the berry, in front of the pet.</summary>
    private static readonly Vector3 BerryPlace = new(0, .5f, .8f);

    /// <summary>True if the current item is a chew toy.</summary>
    public bool IsChewing { get; private set; }

    /// <summary>0 while drinking from a bottle, otherwise -1.</summary>
    public int BottleStage { get; private set; } = -1;
    public bool IsAtCup { get; private set; }

    /// <summary>-1 for none, 0 while eating the berry, 1 during the breath.</summary>
    public int BerryStage { get; private set; } = -1;

    public void Reset()
    {
        BottleStage = -1;
        BerryStage = -1;
        IsChewing = false;
    }

    public bool Chew(Transform toy)
    {
        Reset();
        if (!Takes(PetToyType.CHEWTOY))
            return Refuse(toy, true);
        IsChewing = true;
        pet.AttachChewToy(toy);
        return Begin(toy, Chance.Range(0, 2) == 0 ? "ShakeHeadChewToy01" : "ShakeHeadChewToy02", 1);
    }

    public bool DrinkBottle(Transform bottle)
    {
        Reset();
        if (!Takes(PetToyType.FOODBOTTLE))
            return Refuse(bottle, true);
        pet.AttachEatBottle(bottle);
        BottleStage = 0;
        return Begin(bottle, "DrinkBottle", 0);
    }

    public bool EatBowl(Transform bowl)
    {
        Reset();
        pet.AttachEatBowl(bowl);
        return Takes(PetToyType.FOODBOWL) ? Begin(bowl, "EatFoodBowl", 2) : Refuse(bowl, false);
    }

    public bool DrinkCup(Transform cup)
    {
        Reset();
        pet.AttachEatCup(cup);
        if (!Takes(PetToyType.FOODCUP))
            return Refuse(cup, false);
        IsAtCup = true;
        return Begin(cup, pet._AnimNameDrinkMilkshake, 0);
    }

    public bool EatBerry(Transform berry)
    {
        Reset();
        berry.Position = pet.transform.ToWorld(BerryPlace);
        if (!Takes(PetToyType.FOODFIREBERRY))
            return Refuse(berry, true);
        BerryStage = EatsBerry;
        Begin(berry, PetBreath.ChooseBerryClip(), 1);
        pet.StartRoutine(Catch(berry));
        return true;
    }

    public bool Takes(PetToyType thing) =>
        PetTaste.Takes(
            thing,
            (Character_Mood)pet.mMood,
            pet._ForceEat || pet.pIsBaby == (thing == PetToyType.FOODBOTTLE),
            pet.pIsSated
        );

    /// <summary>Plays the refusal; always returns false.</summary>
    public bool Refuse(Transform? thing, bool hides)
    {
        if (hides && thing != null)
            thing.Owner.Active = false;
        pet.DoAction(thing, Refusal);
        pet.PlayAnim("Refuse");
        return false;
    }

    /// <summary>Called when the clip has ended or was interrupted.</summary>
    public void End(Transform? thing)
    {
        if (BerryStage == EatsBerry)
            BreatheOut(thing);
        else if (BerryStage == Breathes)
        {
            breath.Blow(false);
            Finish(pet.GetBreathAttackAction(), thing);
        }
        else
            Finish(
                IsChewing ? PetActions.CHEWTOY
                    : BottleStage >= 0 ? PetActions.EATBOTTLE
                    : IsAtCup ? PetActions.EATCUP
                    : PetActions.EATBOWL,
                thing
            );
    }

    public void Finish(PetActions action, Transform? thing)
    {
        IsAtCup = false;
        pet.Report("OnActionDone", action);
        if (thing != null)
            StageObject.Destroy(thing.Owner);
    }

    private bool Begin(Transform thing, string clip, int loops)
    {
        pet.DoEat(thing);
        pet.PlayAnim(clip, loops, 1, 0);
        return true;
    }

    private void BreatheOut(Transform? berry)
    {
        pet.DoEat(berry);
        BerryStage = Breathes;
        if (berry != null)
            berry.Owner.Active = false;
        pet.PlayAnim(pet.GetBreathAttackAnimName(), 1, 1, 0);
        breath.Blow(true);
    }

    /// <summary>Moves the berry into the pet's mouth.</summary>
    private IEnumerator Catch(Transform berry)
    {
        while (berry != null && berry.Owner.Active && pet.FindBoneTransform(pet._Bone_Nose) is { } nose)
        {
            berry.Position = Vector3.Lerp(berry.Position, nose.Position, Math.Min(1, BerryHaste * Clock.Delta));
            yield return null;
        }
    }
}
