namespace Zidaz;

/// <summary>A corner of a path.</summary>
/// <param name="Surface">Surface on which the agent walks to this corner.</param>
/// <param name="Link">Link that the agent crosses to reach this corner, or null.</param>
/// <param name="RemainingLength">Length of the path from this corner to the end.</param>
internal readonly record struct NavigationStep(
    Vector3 Position,
    NavigationSurface Surface,
    NavigationLink? Link,
    float RemainingLength
);
