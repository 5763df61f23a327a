namespace Zidaz;

/// <summary>A state of a state machine: the clip that it plays and the ways out of it.</summary>
/// <param name="Behaviours">Those of its layer and group, then its own.</param>
internal sealed record MachineState(
    string Name,
    string Clip,
    string Tag,
    bool Loops,
    float Speed,
    StateTransition[] Ways,
    StateBehaviour[] Behaviours
);
