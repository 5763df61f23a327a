namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>A collider as the tree of boxes knows it.</summary>
internal sealed class ColliderProxy(ColliderBase collider) : IDynamicTreeProxy
{
    public ColliderBase Collider => collider;

    public JBoundingBox WorldBoundingBox { get; set; }

    public JVector Velocity => JVector.Zero;

    public int NodePtr { get; set; }

    public int SetIndex { get; set; } = -1;
}
