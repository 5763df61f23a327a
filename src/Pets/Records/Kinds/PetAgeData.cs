namespace DEZidaz.Pet;

/// <summary>Settings of a kind of pet at one age.</summary>
[SceneRecord]
public class PetAgeData
{
    private static readonly string[] SpecialModels =
    [
        "RS_SHARED/WyrmlingSpecial01.kelbox/PfWyrmlingSpecial01",
        "RS_SHARED/WyrmlingSpecial01.kelbox/PfWyrmlingSpecial02",
    ];

    public string _Name = "";
    public PetAgeBoneData[] _BoneInfo = [];
    public float _WalkSpeed = 1;
    public float _RunSpeed = 1;
    public float _UiScale = 1;
    public float _BathScale;
    public float _PlayScale;
    public float _ClickRadius;
    public float _ClickHeight = 1;
    public Vector3 _ClickCenter;
    public PetSkillRequirements[] _SkillsRequired = [];
    public float _MinTotalSkillLevelToNextAge;
    public float _MaxTotalSkillLevelToNextAge;
    public float _MinHours;
    public float _MaxHours;
    public SoundClip? _GrowVO;
    public RaisedPetResourceInfo[] _PetResList = [];
    public LocaleString _GrowthText = new();
    public Texture? _GrowthPromptTexture;
    public Texture? _GrowthPromptMeterTexture;
    public PetAgeBoneData _WumblePictureScaleData = new();
    public PetToyData[] _ToyData = [];
    public PetToyData[] _SpecialPetToyData = [];
    public Vector3 _AvatarFlyOffset;

    /// <summary>Attachment point of an item; special pets may have their own. Null if this age has none.</summary>
    public PetToyData? GetToyData(PetToyType inType)
    {
        var isSpecial =
            _SpecialPetToyData.Length > 0
            && RaisedPetManager.pCurPetData is { } pet
            && (pet.IsSpecial() || SpecialModels.Contains(pet.Geometry));
        return (isSpecial ? Find(_SpecialPetToyData, inType) : null) ?? Find(_ToyData, inType);
    }

    /// <summary>Name under which a skill is stored at this age; empty if it isn't learned.</summary>
    internal string GetSkillName(PetSkills skill)
    {
        if (Array.Find(_SkillsRequired, required => required._Skill.SkillInfo == skill) is not { } found)
            return "";
        return found._Skill.SkillAttribute is { Length: > 0 } name ? name : $"{skill}";
    }

    private static PetToyData? Find(PetToyData[] places, PetToyType type) =>
        Array.Find(places, place => place._PetToyType == type);
}
