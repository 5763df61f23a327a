namespace Zidaz;

/// <summary>
/// Layer of a state machine, in which one state is active at a time. The first layer animates everything; the others
/// are blended over it by weight, and only affect what their clips animate.
/// </summary>
/// <param name="Whole">The layer itself as a group. <paramref name="Groups"/> contains those inside it.</param>
internal sealed record MachineLayer(
    string Name,
    float Weight,
    MachineState[] States,
    StateTransition[] FromAny,
    StateGroup Whole,
    StateGroup[] Groups
);
