namespace DEZidaz.Pet.Activity;

/// <summary>What a newborn wants to get to know on its first day.</summary>
[SceneRecord]
public class FirstWish
{
    public string _Activity;

    /// <summary>Has been practised once the wish is fulfilled.</summary>
    public PetSkills _Skill;
    public SoundClip? _VO;
}
