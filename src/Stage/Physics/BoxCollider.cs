namespace Zidaz;

public sealed class BoxCollider : Collider
{
    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds WorldBox => new Bounds(Center, Size).Transformed(Transform.World);
}
