/*
 * Lets a pair of shapes through unless both belong to simulated bodies listed together as ignored;
 * a proxy of another kind or a shape without a body passes.
 */
namespace Zidaz;

using Jitter2.Collision;
using Jitter2.Collision.Shapes;

/// <summary>Broad-phase filter that excludes pairs which ignore each other.</summary>
internal sealed class CollisionFilter(IgnoredPairs ignored) : IBroadPhaseFilter
{
    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
        a is not RigidBodyShape one
        || b is not RigidBodyShape other
        || SimulatedBody.Find(one) is not { } first
        || SimulatedBody.Find(other) is not { } second
        || !ignored.Has(first, second);
}
