namespace Zidaz;

public sealed class SphereCollider : Collider
{
    public Vector3 Center { get; set; }

    public float Radius { get; set; } = .5f;

    public override Bounds WorldBox
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            return new Bounds(Transform.ToWorld(Center), new Vector3(2 * Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z))));
        }
    }
}
