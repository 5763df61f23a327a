namespace Zidaz;

/// <summary>Result of a hit test: the object, the point in the world and its distance from the camera.</summary>
public readonly record struct PointerHit(SceneObject Object, Vector3 Point, float Distance);
