namespace Zidaz;

/// <summary>2D polygon collider, which may be concave.</summary>
public sealed class FlatPolygonCollider : FlatCornerCollider
{
    /// <summary>Vertices in order, in local space.</summary>
    public Vector2[] Points
    {
        get;
        set => Change(ref field, value);
    } = [new(-.5f, -.5f), new(-.5f, .5f), new(.5f, .5f), new(.5f, -.5f)];

    private protected override ReadOnlySpan<Vector2> LocalCorners => Points;
}
