namespace Zidaz;

public sealed class FlatBoxCollider : FlatCornerCollider
{
    private readonly Vector2[] mLocal = new Vector2[4];

    public Vector2 Size
    {
        get;
        set => Change(ref field, value);
    } = Vector2.One;

    private protected override ReadOnlySpan<Vector2> LocalCorners
    {
        get
        {
            var half = Size / 2;
            (mLocal[0], mLocal[1], mLocal[2], mLocal[3]) = (
                -half,
                new Vector2(-half.X, half.Y),
                half,
                new Vector2(half.X, -half.Y)
            );
            return mLocal;
        }
    }
}
