namespace Zidaz;

/// <summary>Group of states (sub-state machine). Starts with the first entry whose conditions hold, or else in its first state.</summary>
internal sealed record StateGroup(string Name, StateBehaviour[] Behaviours, StateTransition[] Entries, string First);
