namespace Zidaz;

/// <summary>Base class of 2D colliders, which ignore z.</summary>
public abstract class FlatCollider : ColliderBase
{
    public Vector2 Offset
    {
        get;
        set => Change(ref field, value);
    }

    internal sealed override CollisionWorld World => CollisionWorld.Flat;

    /// <summary>Bounding box with z reduced to a single depth.</summary>
    internal sealed override Bounds ContactBox
    {
        get
        {
            var box = WorldBox;
            return new Bounds(box.Center with { Z = 0 }, box.Size with { Z = 2 });
        }
    }

    internal abstract bool Contains(Vector2 point);

    /// <summary>Unlike in 3D, a ray hits a collider that it starts in.</summary>
    internal sealed override bool IntersectsRay(
        Vector3 origin,
        Vector3 direction,
        out float distance,
        out Vector3 normal
    )
    {
        distance = 0;
        normal = -direction;
        var from = origin.AsVector2();
        var way = direction.AsVector2();
        if (Contains(from))
            return true;
        if (!IntersectsEdge(from, way, out distance, out var facing))
            return false;
        normal = new Vector3(facing, 0);
        return true;
    }

    private protected abstract bool IntersectsEdge(
        Vector2 origin,
        Vector2 direction,
        out float distance,
        out Vector2 normal
    );
}
