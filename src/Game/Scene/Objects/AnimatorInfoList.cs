namespace DEZidaz;

/// <summary>Set of animator parameters that are applied together.</summary>
[SceneRecord]
public class AnimatorInfoList
{
    public List<AnimatorInfo> _AnimInfos = [];
}
