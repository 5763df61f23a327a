namespace Zidaz;

public sealed class FlatCircleCollider : FlatCollider
{
    public float Radius { get; set; } = .5f;

    public override Bounds WorldBox =>
        new Bounds(new Vector3(Offset, 0), new Vector3(2 * Radius, 2 * Radius, 0)).Transformed(Transform.World);
}
