namespace AvatarMapData;

/// <summary>Maps the name of an animation to the animator parameter that starts it.</summary>
[SceneRecord]
public struct AnimInfo
{
    public string _AnimName;
    public AnimatorInfo? _ParamInfo;

    /// <summary>Applies the parameter of an animation; unknown names have no effect.</summary>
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
