namespace DEZidaz;

public static class AnimatorExtension
{
    public static void Apply(this Animator animator, AnimatorInfo? info)
    {
        if (info == null || string.IsNullOrEmpty(info._Name))
            return;
        if (info._Type == 1)
            animator.Set(info._Name, info._FloatValue);
        else if (info._Type == 3)
            animator.Set(info._Name, info._IntValue);
        else if (info._Type == 4)
            animator.Set(info._Name, info._BoolValue);
        else if (info._Type == 9)
            animator.Trigger(info._Name);
    }
}
