namespace Zidaz;

/// <summary>State of a state machine, with its animation clip and outgoing transitions.</summary>
/// <param name="Behaviours">Behaviors of its layer and group, followed by its own.</param>
internal sealed record MachineState(
    string Name,
    string Clip,
    string Tag,
    bool Loops,
    float Speed,
    StateTransition[] Transitions,
    StateBehaviour[] Behaviours
);
