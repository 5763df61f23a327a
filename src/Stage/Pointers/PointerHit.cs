namespace Zidaz;

public readonly record struct PointerHit(SceneObject Object, Vector3 Point, float Distance);
