namespace Zidaz;

/// <summary>States of which one holds at a time. The first layer poses all; upper ones only what their clips contain, by weight.</summary>
/// <param name="Whole">The layer itself as a group, then all groups in it.</param>
internal sealed record MachineLayer(
    string Name,
    float Weight,
    MachineState[] States,
    StateTransition[] FromAny,
    StateGroup Whole,
    StateGroup[] Groups
);
