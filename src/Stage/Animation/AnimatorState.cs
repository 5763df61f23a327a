namespace Zidaz;

/// <summary>What a layer of a state machine is doing.</summary>
/// <param name="Time">In lengths of the clip; grows past 1, also when the pose stands still at the end.</param>
public readonly record struct AnimatorState(string Name, string Tag, bool Loops, float Length, float Time)
{
    public int Hash => Animator.HashOf(Name);
}
