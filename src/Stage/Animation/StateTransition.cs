namespace Zidaz;

/// <summary>Transition from one state to another.</summary>
/// <param name="To">Name of the next state or group.</param>
/// <param name="When">Conditions that must all hold.</param>
/// <param name="AtEnd">If true, the transition waits until the clip has ended (or a loop has completed once).</param>
internal sealed record StateTransition(string To, StateCondition[] When, bool AtEnd, float Fade);
