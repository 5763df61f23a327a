namespace Zidaz;

/// <summary>View frustum of a camera, for culling objects that it can't see.</summary>
internal readonly struct ViewFrustum
{
    private readonly Vector4 mLeft;
    private readonly Vector4 mRight;
    private readonly Vector4 mLow;
    private readonly Vector4 mHigh;
    private readonly Vector4 mNear;
    private readonly Vector4 mFar;

    /// <param name="m">Matrix from world to clip space, for row vectors.</param>
    public ViewFrustum(Matrix4x4 m)
    {
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        mLeft = w + x;
        mRight = w - x;
        mLow = w + y;
        mHigh = w - y;
        mNear = w + z;
        mFar = w - z;
    }

    /// <summary>Culling test: returns false only if the bounding box is completely outside.</summary>
    public bool Intersects(Bounds box)
    {
        var center = new Vector4(box.Center, 1);
        var half = new Vector4(box.Extents, 0);
        return Inside(mLeft) && Inside(mRight) && Inside(mLow) && Inside(mHigh) && Inside(mNear) && Inside(mFar);

        bool Inside(Vector4 side) => Vector4.Dot(side, center) + Vector4.Dot(Vector4.Abs(side), half) >= 0;
    }
}
