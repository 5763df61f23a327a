namespace Zidaz;

public sealed class SphereCollider : Collider
{
    public Vector3 Center { get; set => Change(ref field, value); }

    public float Radius { get; set => Change(ref field, value); } = .5f;

    public override Bounds WorldBox
    {
        get
        {
            var scale = Vector3.Abs(Transform.WorldScale);
            return new Bounds(Transform.ToWorld(Center), new Vector3(2 * Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z))));
        }
    }

    internal override Form Form => new([Transform.ToWorld(Center)], WorldBox.Size.X / 2);

    internal override bool Meets(Ray ray, ref RayHit hit) => Form.MeetsRound(this, Transform.ToWorld(Center), WorldBox.Size.X / 2, ray, ref hit);
}
