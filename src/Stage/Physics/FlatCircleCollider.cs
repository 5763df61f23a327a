namespace Zidaz;

public sealed class FlatCircleCollider : FlatCollider
{
    public float Radius { get; set => Change(ref field, value); } = .5f;

    public override Bounds WorldBox =>
        new Bounds(new Vector3(Offset, 0), new Vector3(2 * Radius, 2 * Radius, 0)).Transformed(Transform.World);

    internal override Vector2[] Corners
    {
        get
        {
            var middle = Transform.ToWorld(new Vector3(Offset, 0));
            return [new Vector2(middle.X, middle.Y)];
        }
    }

    internal override float RoundSize => Radius * Math.Max(Math.Abs(Transform.WorldScale.X), Math.Abs(Transform.WorldScale.Y));
}
