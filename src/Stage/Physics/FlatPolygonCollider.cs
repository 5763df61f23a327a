namespace Zidaz;

public sealed class FlatPolygonCollider : FlatCollider
{
    /// <summary>Corners in order, in local units.</summary>
    public Vector2[] Points { get; set => Change(ref field, value); } = [new(-.5f, -.5f), new(-.5f, .5f), new(.5f, .5f), new(.5f, -.5f)];

    public override Bounds WorldBox
    {
        get
        {
            if (Points.Length == 0) return new Bounds(Transform.Position, Vector3.Zero);
            var box = new Bounds(Transform.ToWorld(new Vector3(Points[0] + Offset, 0)), Vector3.Zero);
            foreach (var point in Points) box = box.Including(Transform.ToWorld(new Vector3(point + Offset, 0)));
            return box;
        }
    }

    internal override Vector2[] Corners => Array.ConvertAll(Points, point =>
    {
        var corner = Transform.ToWorld(new Vector3(point + Offset, 0));
        return new Vector2(corner.X, corner.Y);
    });
}
