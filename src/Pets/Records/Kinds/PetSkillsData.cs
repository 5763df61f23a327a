namespace DEZidaz.Pet;

/// <summary>A skill and the name under which it is kept; without one, its own.</summary>
[SceneRecord]
public class PetSkillsData
{
    public PetSkills SkillInfo;
    public string SkillAttribute = "";
}
