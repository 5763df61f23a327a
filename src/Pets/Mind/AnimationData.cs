namespace DEZidaz.AI;

/// <summary>Which clip belongs to an action.</summary>
[SceneRecord]
public class AnimationData
{
    public string _Action = "";
    public string _Name = "";
}
