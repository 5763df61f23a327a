namespace Zidaz;

public sealed class FlatPolygonCollider : FlatCornerCollider
{
    /// <summary>Corners in order, in local units.</summary>
    public Vector2[] Points
    {
        get;
        set => Change(ref field, value);
    } = [new(-.5f, -.5f), new(-.5f, .5f), new(.5f, .5f), new(.5f, -.5f)];

    private protected override ReadOnlySpan<Vector2> LocalCorners => Points;
}
