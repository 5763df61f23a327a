namespace DEZidaz.Pet;

/// <summary>Skill level that a pet needs to grow.</summary>
[SceneRecord]
public class PetSkillRequirements
{
    public PetSkillsData _Skill = new();
    public float _Level = 1;
}
