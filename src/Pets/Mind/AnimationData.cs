namespace DEZidaz.AI;

/// <summary>Maps an action to the animation clip for it.</summary>
[SceneRecord]
public class AnimationData
{
    public string _Action = "";
    public string _Name = "";
}
