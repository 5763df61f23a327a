namespace DEZidaz.Pet;

using System.Globalization;
using DEZidaz.Tween;

/// <summary>
/// Growing up: a pet that has learned enough asks whether it may grow. If the child says no, it stays small and asks
/// again another day.
/// </summary>
internal sealed class GrowingUp(RaisedPetManager manager, PetQuestion question)
{
    private const string AskedKey = "GrowthAsked";

    /// <summary>Height of the stars above the pet's feet, in meters.</summary>
    private const float StarHeight = .8f;

    /// <summary>Share of its size with which the new model starts, so that the child sees it grow.</summary>
    private const float StartSize = .65f;
    private const float GrowingTime = 1.6f;
    private const string Joy = "TrickDance";

    public void AskOnceADay(RaisedPet pet)
    {
        var today = ServerTime.pCurrentTime.ToLocalTime().ToString("d", CultureInfo.InvariantCulture);
        if (pet.pData is not { } data || data.FindAttrData(AskedKey)?.Value == today || !Ask(pet))
            return;
        data.SetAttrData(AskedKey, today, DataType.STRING);
        data.SaveData();
    }

    /// <summary>Opens the dialog; returns false if that isn't possible now.</summary>
    public bool Ask(RaisedPet pet)
    {
        var text = pet.GetGrowthMsg(out var voice);
        if (
            !question.Ask(
                manager.Owner,
                "PetGrowConfirm",
                pet,
                "icon-arrow-up",
                text,
                nameof(RaisedPetManager.OnGrowDBYes),
                nameof(RaisedPetManager.OnGrowDBNo)
            )
        )
            return false;
        question.Say(voice);
        return true;
    }

    /// <summary>Advances the pet by one age and loads its new model, in the same place.</summary>
    public void Grow(RaisedPet pet)
    {
        if (pet.pData is not { } data || !pet.GrowToNextAge())
            return;
        data.pLastGrowthTime = ServerTime.pCurrentTime;
        SetAge(data, RaisedPetData.GetAgeIndex(data.pStage), false);
        data.SaveDataReal();
        RaisedPetManager.CreatePet(data, pet.transform.Position, pet.transform.Rotation, manager.Owner);
    }

    /// <summary>Lets the new model grow to its size among stars, and dance unless it sleeps.</summary>
    public static void Cheer(RaisedPet pet)
    {
        var stars = new SceneObject("GrowthStars").Add<Particles>();
        stars.Effect = Library.Load<ParticleEffect>("FxStars");
        stars.Transform.Position = pet.transform.Position + Vector3.UnitY * StarHeight;
        stars.Transform.LocalScale = new Vector3(3);
        stars.Play();
        StageObject.Destroy(stars.Owner, 2);
        Effects.Play(Library.Load<SoundClip>("magic"));
        var size = pet.transform.LocalScale;
        Tween.ScaleTo(pet.Owner, size * StartSize, size, new TweenParam(GrowingTime, EaseType.EaseInOutBack));
        if (pet.pData is not { pIsSleeping: true })
            pet.PlayAnim(Joy);
    }

    /// <summary>Sets a record's model and stage for an age.</summary>
    public static void SetAge(RaisedPetData pet, int age, bool save)
    {
        if (RaisedPetManager.FindType(pet.PetTypeID) is not { } type)
            return;
        if (
            age >= 0
            && age < type._AgeData.Length
            && Array.FindLast(type._AgeData[age]._PetResList, model => model._Gender == pet.Gender) is { } own
        )
            pet.Geometry = own._Prefab;
        pet.SetState(RaisedPetData.GetGrowthStage(age), save);
    }
}
