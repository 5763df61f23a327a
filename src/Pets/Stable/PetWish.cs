namespace DEZidaz.Pet;

/// <summary>A need that a pet can express, with the activity that meets it and the way the child is told.</summary>
[SceneRecord]
public class PetWish
{
    /// <summary>Level from 0 to 1 above which a need counts as met.</summary>
    private const float Enough = .7f;

    public RaisedPetMeterType _Need;

    /// <summary>The skill that the pet practices when the wish is fulfilled.</summary>
    public PetSkills _Skill;

    /// <summary>The activity on the meadow that fulfils the wish.</summary>
    public string _Activity;

    /// <summary>Category of the items needed for it.</summary>
    public int _Category;

    /// <summary>Icon for the barn's play button.</summary>
    public Sprite? _Icon;
    public SoundClip? _VO;

    /// <summary>Picks the most urgent need; the last wish if all needs are met.</summary>
    public static PetWish Choose(PetWish[] wishes, Func<RaisedPetMeterType, float> getValue)
    {
        var least = wishes.MinBy(wish => getValue(wish._Need))!;
        return getValue(least._Need) < Enough ? least : wishes[^1];
    }

    /// <summary>True if a fed newborn hasn't practiced this skill yet and the child owns items for it.</summary>
    public bool IsNew(RaisedPetData? pet) =>
        !FirstCare.IsDue(pet)
        && FirstCare.HasYetTo(_Skill, pet)
        && CommonInventoryData.pInstance?.GetItems(_Category) is { Length: > 0 };
}
