namespace Zidaz;

public sealed class FlatBoxCollider : FlatCollider
{
    public Vector2 Size { get; set => Change(ref field, value); } = Vector2.One;

    public override Bounds WorldBox => new Bounds(new Vector3(Offset, 0), new Vector3(Size, 0)).Transformed(Transform.World);

    internal override Vector2[] Corners =>
    [
        At(-Size.X / 2, -Size.Y / 2), At(-Size.X / 2, Size.Y / 2), At(Size.X / 2, Size.Y / 2), At(Size.X / 2, -Size.Y / 2),
    ];

    private Vector2 At(float x, float y)
    {
        var point = Transform.ToWorld(new Vector3(Offset.X + x, Offset.Y + y, 0));
        return new Vector2(point.X, point.Y);
    }
}
