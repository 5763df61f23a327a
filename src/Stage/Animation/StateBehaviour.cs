namespace Zidaz;

/// <summary>
/// Hears what a state machine does; stands as an element in a layer, group or state of its file. Each animator has its own
/// copy. Those of a layer or group also hear of all its states.
/// </summary>
public abstract class StateBehaviour : Asset
{
    /// <summary>A layer or group was entered; its first state isn't chosen yet, so parameters that are set here decide it.</summary>
    public virtual void OnGroupEnter(Animator animator) { }

    /// <param name="clip">Null while the player has no such clip.</param>
    public virtual void OnStateEnter(Animator animator, AnimatorState state, Clip? clip) { }

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();
}
