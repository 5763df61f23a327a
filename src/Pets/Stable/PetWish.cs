namespace DEZidaz.Pet;

/// <summary>Something that a pet can want, and how the barn tells of it.</summary>
[SceneRecord]
public class PetWish
{
    /// <summary>A pet with more than this has enough.</summary>
    private const float Enough = .7f;

    public RaisedPetMeterType _Need;

    /// <summary>What one does about it on the meadow.</summary>
    public string _Activity;
    public Sprite _Icon;
    public SoundClip? _VO;

    /// <summary>What it lacks most; the first one if it has enough of everything.</summary>
    public static PetWish Choose(PetWish[] wishes, Func<RaisedPetMeterType, float> getValue)
    {
        var least = wishes.MinBy(wish => getValue(wish._Need))!;
        return getValue(least._Need) < Enough ? least : wishes[0];
    }
}
