namespace Zidaz;

/// <param name="Body">The body that carries the collider, if one does.</param>
/// <param name="Normal">From the collider to the walker, of length 1.</param>
/// <param name="Direction">Where the walker was going, of length 1.</param>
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
