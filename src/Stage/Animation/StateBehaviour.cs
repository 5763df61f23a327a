namespace Zidaz;

/// <summary>
/// Base class for code that reacts to a state machine, such as choosing a random variant. Declared as an element in a
/// layer, group or state of the machine's file. Each animator has its own copy. Behaviors of a layer or group are also
/// notified of all its states.
/// </summary>
public abstract class StateBehaviour : Asset
{
    /// <summary>Called when a layer or group is entered, before its first state is chosen. Parameters set here can influence that choice.</summary>
    public virtual void OnGroupEnter(Animator animator) { }

    /// <param name="clip">Clip of the state, or null if the player doesn't have it.</param>
    public virtual void OnStateEnter(Animator animator, AnimatorState state, Clip? clip) { }

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();
}
