namespace DEZidaz.Pet;

/// <summary>Something that a pet can want, and how the child is told of it.</summary>
[SceneRecord]
public class PetWish
{
    /// <summary>A pet with more than this has enough.</summary>
    private const float Enough = .7f;

    public RaisedPetMeterType _Need;

    /// <summary>Has been practised once the wish is fulfilled.</summary>
    public PetSkills _Skill;

    /// <summary>What one does about it on the meadow.</summary>
    public string _Activity;

    /// <summary>Of the things that one needs for it.</summary>
    public int _Category;

    /// <summary>On the barn's button.</summary>
    public Sprite? _Icon;
    public SoundClip? _VO;

    /// <summary>What it lacks most; the last one if it has enough of everything.</summary>
    public static PetWish Choose(PetWish[] wishes, Func<RaisedPetMeterType, float> getValue)
    {
        var least = wishes.MinBy(wish => getValue(wish._Need))!;
        return getValue(least._Need) < Enough ? least : wishes[^1];
    }

    /// <summary>A newborn that has had its first meal doesn't know this yet, and there are things for it.</summary>
    public bool IsNew(RaisedPetData? pet) =>
        !FirstCare.IsDue(pet)
        && FirstCare.HasYetTo(_Skill, pet)
        && CommonInventoryData.pInstance?.GetItems(_Category) is { Length: > 0 };
}
