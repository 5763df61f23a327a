namespace DEZidaz.Pet;

/// <summary>What a pet must have learned before it grows.</summary>
[SceneRecord]
public class PetSkillRequirements
{
    public PetSkillsData _Skill = new();
    public float _Level = 1;
}
