namespace Zidaz;

public sealed class FlatBoxCollider : FlatCollider
{
    public Vector2 Size { get; set; } = Vector2.One;

    public override Bounds WorldBox => new Bounds(new Vector3(Offset, 0), new Vector3(Size, 0)).Transformed(Transform.World);
}
