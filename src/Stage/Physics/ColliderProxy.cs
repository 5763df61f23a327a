namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>A collider as the tree of boxes knows it.</summary>
internal sealed class ColliderProxy(ColliderBase collider) : IDynamicTreeProxy, IRayCastable
{
    public ColliderBase Collider => collider;

    public JBoundingBox WorldBoundingBox { get; set; }

    public JVector Velocity => JVector.Zero;

    public int NodePtr { get; set; }

    public int SetIndex { get; set; } = -1;

    public bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var meets = collider.Meets(origin.UnsafeAs<Vector3>(), direction.UnsafeAs<Vector3>(), out lambda, out var facing);
        normal = JVector.UnsafeFrom(facing);
        return meets;
    }
}
