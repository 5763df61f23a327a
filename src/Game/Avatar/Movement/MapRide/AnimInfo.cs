namespace AvatarMapData;

/// <summary>An animation by name, and the parameter that leads to it.</summary>
[SceneRecord]
public struct AnimInfo
{
    public string _AnimName;
    public AnimatorInfo? _ParamInfo;

    /// <summary>Unknown names change nothing.</summary>
    internal static void Apply(List<AnimInfo> infos, string name, Animator? animator)
    {
        if (animator == null || name.Length == 0)
            return;
        foreach (var info in infos)
        {
            if (info._AnimName != name)
                continue;
            animator.Apply(info._ParamInfo);
            return;
        }
    }
}
