namespace Zidaz;

/// <summary>States that are entered together by the name of their group: by the first entry that holds, else with the first state.</summary>
internal sealed record StateGroup(string Name, StateBehaviour[] Behaviours, StateTransition[] Entries, string First);
