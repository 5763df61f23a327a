namespace DEZidaz;

/// <summary>Parameters that are set together.</summary>
[SceneRecord]
public class AnimatorInfoList
{
    public List<AnimatorInfo> _AnimInfos = [];
}
