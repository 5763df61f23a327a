namespace Zidaz;

/// <summary>Contact between a walker and a collider.</summary>
/// <param name="Body">Rigid body that the collider belongs to, or null.</param>
/// <param name="Normal">Direction from the collider to the walker, normalized.</param>
/// <param name="Direction">Direction of the walker's movement, normalized.</param>
public readonly record struct WalkerContact(
    Walker Walker,
    Collider Collider,
    Body? Body,
    Vector3 Point,
    Vector3 Normal,
    Vector3 Direction
)
{
    public SceneObject Object => Collider.Owner;
}
