namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>
/// Collision world: all colliders in 3D or in 2D, in a tree of bounding boxes (broad phase). Changed colliders are only
/// marked, and updated before the next query, so that every raycast sees the current state.
/// </summary>
internal sealed class CollisionWorld
{
    public static readonly CollisionWorld Space = new(isFlat: false);
    public static readonly CollisionWorld Flat = new(isFlat: true);

    /// <summary>Distance in meters beyond which colliders are removed from the tree. Objects are hidden by moving them that far.</summary>
    private const float Edge = 100_000;

    private readonly List<ColliderBase> mStale = [];
    private readonly List<IDynamicTreeProxy> mFound = [];
    private readonly List<ConvexPart> mOwnParts = [];
    private readonly List<ConvexPart> mOtherParts = [];
    private DynamicTree mTree = NewTree();

    private CollisionWorld(bool isFlat)
    {
        Contacts = new ContactEvents(this);
        Simulation = new PhysicsSimulation(this, isFlat);
        Stage.Resetting += () =>
        {
            mTree = NewTree();
            mStale.Clear();
            Contacts.Clear();
            Ignored.Clear();
            Simulation.Close();
        };
    }

    public ContactEvents Contacts { get; }

    public PhysicsSimulation Simulation { get; }

    public IgnoredPairs Ignored { get; } = new();

    public void Invalidate(ColliderBase collider)
    {
        if (collider.IsStale)
            return;
        collider.IsStale = true;
        mStale.Add(collider);
    }

    /// <summary>Updates all colliders that have changed.</summary>
    public void UpdateChanged()
    {
        if (CanvasLayout.IsWaiting)
            CanvasLayout.RunRequested();
        if (mStale.Count == 0)
            return;
        for (var i = 0; i < mStale.Count; i++)
        {
            var collider = mStale[i];
            collider.IsStale = false;
            Place(collider);
            Contacts.AddMoved(collider);
            Simulation.Invalidate(collider);
        }
        mStale.Clear();
    }

    /// <summary>Raycast: returns the nearest collider along a ray, or null. The direction must be normalized.</summary>
    [System.Runtime.CompilerServices.SkipLocalsInit]
    public ColliderBase? Raycast(
        Vector3 origin,
        Vector3 direction,
        float most,
        LayerMask mask,
        out float distance,
        out Vector3 normal
    )
    {
        UpdateChanged();
        distance = most;
        normal = default;
        var nodes = mTree.Nodes;
        var inverse = Vector3.One / direction;
        if (mTree.Root == DynamicTree.NullNode || Enter(nodes[mTree.Root], origin, inverse, most) < 0)
            return null;
        ColliderBase? nearest = null;
        Span<(int Node, float Enter)> open = stackalloc (int, float)[128];
        var count = 1;
        open[0] = (mTree.Root, 0);
        while (count > 0)
        {
            var (index, enter) = open[--count];
            if (enter > distance)
                continue;
            ref readonly var node = ref nodes[index];
            if (node.Proxy is ColliderProxy proxy)
            {
                var collider = proxy.Collider;
                if (
                    !Counts(collider, mask)
                    || !collider.IntersectsRay(origin, direction, out var to, out var facing)
                    || to > distance
                )
                    continue;
                nearest = collider;
                distance = to;
                normal = facing;
                continue;
            }
            // The nearer child is pushed last, so that it is visited first and much of the other can be skipped.
            var left = Enter(nodes[node.Left], origin, inverse, distance);
            var right = Enter(nodes[node.Right], origin, inverse, distance);
            var isLeftNearer = left < right;
            if (isLeftNearer && right >= 0)
                open[count++] = (node.Right, right);
            if (left >= 0)
                open[count++] = (node.Left, left);
            if (!isLeftNearer && right >= 0)
                open[count++] = (node.Right, right);
        }
        return nearest;
    }

    /// <summary>Returns all colliders whose bounding boxes a ray intersects. The list is only valid until the next query.</summary>
    public List<IDynamicTreeProxy> Along(Vector3 origin, Vector3 direction)
    {
        UpdateChanged();
        mFound.Clear();
        mTree.Query(mFound, JVector.UnsafeFrom(origin), JVector.UnsafeFrom(direction));
        return mFound;
    }

    /// <summary>Returns all colliders whose bounding boxes overlap a box. The list is only valid until the next query.</summary>
    public List<IDynamicTreeProxy> Around(Bounds box)
    {
        UpdateChanged();
        mFound.Clear();
        mTree.Query(mFound, ToJitter(box));
        return mFound;
    }

    /// <summary>Sweep test: finds the first collider that a shape hits along a normalized direction. Ignores those it starts in.</summary>
    public bool Sweep(in ConvexPart piece, Vector3 direction, float most, LayerMask mask, out RayHit hit)
    {
        hit = default;
        // No distance exceeds the size of the world.
        var nearest = Math.Min(most, 4 * Edge);
        var box = piece.Box;
        foreach (var proxy in Around(box.Including(new Bounds(box.Center + direction * nearest, box.Size))))
        {
            var collider = ((ColliderProxy)proxy).Collider;
            if (!Counts(collider, mask) || Touches(collider, piece, box))
                continue;
            mOwnParts.Clear();
            collider.AddParts(collider.ContactBox, mOwnParts);
            foreach (var part in mOwnParts)
            {
                if (!part.IsHitBy(piece, direction * nearest, out var fraction, out var point, out var normal))
                    continue;
                nearest *= fraction;
                hit = new RayHit((Collider)collider, point, normal, nearest, default);
            }
        }
        return hit.Collider is not null;
    }

    /// <summary>True if a position is inside the world. False for NaN.</summary>
    public static bool Reaches(Vector3 position) =>
        MathF.Abs(position.X) < Edge && MathF.Abs(position.Y) < Edge && MathF.Abs(position.Z) < Edge;

    public static bool Counts(ColliderBase collider, LayerMask mask) =>
        collider.IsActive && mask.Has(collider.Owner.Layer);

    public bool Touches(ColliderBase collider, ColliderBase other)
    {
        var own = collider.ContactBox;
        var near = other.ContactBox;
        if (!own.Overlaps(near))
            return false;
        mOwnParts.Clear();
        collider.AddParts(near, mOwnParts);
        if (mOwnParts.Count == 0)
            return false;
        mOtherParts.Clear();
        other.AddParts(own, mOtherParts);
        foreach (var part in mOwnParts)
        foreach (var opposite in mOtherParts)
            if (part.Overlaps(opposite))
                return true;
        return false;
    }

    public bool Touches(ColliderBase collider, in ConvexPart part, Bounds box)
    {
        mOwnParts.Clear();
        collider.AddParts(box, mOwnParts);
        foreach (var own in mOwnParts)
            if (own.Overlaps(part))
                return true;
        return false;
    }

    private static DynamicTree NewTree() => new((_, _) => false);

    /// <summary>Returns the distance at which a ray enters a box, or -1 if it misses.</summary>
    private static float Enter(in DynamicTree.Node node, Vector3 origin, Vector3 inverse, float most)
    {
        var low = (node.ExpandedBox.Min.UnsafeAs<Vector3>() - origin) * inverse;
        var high = (node.ExpandedBox.Max.UnsafeAs<Vector3>() - origin) * inverse;
        var near = Vector3.MinNative(low, high);
        var far = Vector3.MaxNative(low, high);
        var enter = Math.Max(Math.Max(near.X, near.Y), Math.Max(near.Z, 0));
        return enter <= Math.Min(Math.Min(far.X, far.Y), Math.Min(far.Z, most)) ? enter : -1;
    }

    private static JBoundingBox ToJitter(Bounds box) => new(JVector.UnsafeFrom(box.Min), JVector.UnsafeFrom(box.Max));

    private void Place(ColliderBase collider)
    {
        if (collider.IsDestroyed)
        {
            Remove(collider);
            Ignored.Remove(collider);
            return;
        }
        collider.Place();
        var box = collider.ContactBox;
        if (!Reaches(Vector3.Abs(box.Center) + box.Size))
        {
            Remove(collider);
            return;
        }
        var isNew = collider.Proxy == null;
        var proxy = collider.Proxy ??= new ColliderProxy(collider);
        proxy.WorldBoundingBox = ToJitter(box);
        if (isNew)
            mTree.AddProxy(proxy, active: false);
        else
            mTree.Update(proxy);
    }

    private void Remove(ColliderBase collider)
    {
        if (collider.Proxy == null)
            return;
        mTree.RemoveProxy(collider.Proxy);
        collider.Proxy = null;
    }
}
