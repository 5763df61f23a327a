namespace Zidaz;

/// <summary>A corner of a path.</summary>
/// <param name="Surface">On which the way to it lies.</param>
/// <param name="Link">Over which the way to it leads, if it does.</param>
/// <param name="Left">The way from there to the end.</param>
internal readonly record struct NavigationStep(
    Vector3 Place,
    NavigationSurface Surface,
    NavigationLink? Link,
    float Left
);
