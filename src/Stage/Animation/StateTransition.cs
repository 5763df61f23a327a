namespace Zidaz;

/// <summary>A way from a state to another.</summary>
/// <param name="To">The name of the next state.</param>
/// <param name="When">All must hold.</param>
/// <param name="AtEnd">Only once the clip has ended (or a loop has passed its end).</param>
internal sealed record StateTransition(string To, StateCondition[] When, bool AtEnd, float Fade);
