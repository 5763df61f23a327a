namespace Zidaz;

/// <summary>Lets an object fall and be pushed.</summary>
public sealed class Body : BodyBase
{
    public bool UsesGravity { get; set; } = true;

    /// <summary>Metres a second.</summary>
    [NotInScene]
    public Vector3 Velocity { get => Speed; set => Speed = value; }

    internal override Vector3 Pull => UsesGravity ? PhysicsWorld.Gravity : Vector3.Zero;
}
