namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>Adapter that represents a collider in the physics library's bounding box tree.</summary>
internal sealed class ColliderProxy(ColliderBase collider) : IDynamicTreeProxy
{
    public ColliderBase Collider => collider;

    public JBoundingBox WorldBoundingBox { get; set; }

    public JVector Velocity => JVector.Zero;

    public int NodePtr { get; set; }

    public int SetIndex { get; set; } = -1;
}
