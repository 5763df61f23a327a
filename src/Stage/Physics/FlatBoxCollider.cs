/*
 * Supplies the corners of a box centered on zero, clockwise from the lower left for a positive
 * size.
 */
namespace Zidaz;

/// <summary>2D box collider.</summary>
public sealed class FlatBoxCollider : FlatCornerCollider
{
    private readonly Vector2[] mLocal = new Vector2[4];

    public Vector2 Size
    {
        get;
        set => Change(ref field, value);
    } = Vector2.One;

    /// <summary>
    /// Refills one shared array, so a span read earlier shows the new values too.
    /// </summary>
    private protected override ReadOnlySpan<Vector2> LocalCorners
    {
        get
        {
            var half = Size / 2;
            mLocal[0] = -half;
            mLocal[1] = new Vector2(-half.X, half.Y);
            mLocal[2] = half;
            mLocal[3] = new Vector2(half.X, -half.Y);
            return mLocal;
        }
    }
}
