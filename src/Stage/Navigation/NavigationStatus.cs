namespace Zidaz;

public enum NavigationStatus
{
    /// <summary>The path leads to the goal, or nobody has asked for one.</summary>
    Complete,

    /// <summary>It ends as near to the goal as one can come.</summary>
    Partial,

    /// <summary>There is no surface here.</summary>
    Invalid,
}
