namespace DEZidaz.Pet;

/// <summary>A skill and the attribute name under which it is stored; defaults to the skill's own name.</summary>
[SceneRecord]
public class PetSkillsData
{
    public PetSkills SkillInfo;
    public string SkillAttribute = "";
}
