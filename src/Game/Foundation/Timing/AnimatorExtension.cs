/*
 * Writes the one value that an AnimatorInfo selects by its _Type to the animator parameter called
 * _Name; a _Type other than the four constants changes nothing.
 */
namespace DEZidaz;

/// <summary>Sets animator parameters to values from a scene.</summary>
public static class AnimatorExtension
{
    public static void Apply(this Animator animator, AnimatorInfo? info)
    {
        // A null info ends here too, so the code below can use it unchecked.
        if (string.IsNullOrEmpty(info?._Name))
            return;
        switch (info._Type)
        {
            case AnimatorInfo.Float:
                animator.Set(info._Name, info._FloatValue);
                break;
            case AnimatorInfo.Int:
                animator.Set(info._Name, info._IntValue);
                break;
            case AnimatorInfo.Bool:
                animator.Set(info._Name, info._BoolValue);
                break;
            case AnimatorInfo.Trigger:
                animator.Trigger(info._Name);
                break;
        }
    }
}
