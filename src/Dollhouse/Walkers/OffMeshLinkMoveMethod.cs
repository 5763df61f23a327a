namespace DEZidaz;

/// <summary>How somebody crosses the step between two rooms.</summary>
public enum OffMeshLinkMoveMethod
{
    Teleport = 0,
    NormalSpeed = 1,
    Parabola = 2,
    Curve = 3,
}
