namespace Zidaz;

/// <summary>Result of pathfinding.</summary>
public enum NavigationStatus
{
    /// <summary>The path leads to the destination, or there is no destination.</summary>
    Complete,

    /// <summary>The path ends at the reachable point nearest to the destination.</summary>
    Partial,

    /// <summary>There is no surface here.</summary>
    Invalid,
}
