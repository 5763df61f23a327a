namespace Zidaz;

/// <summary>
/// A rectangle on a canvas. Its corners follow the parent's rectangle by the anchors (0 left and bottom, 1 right and top);
/// the pivot is the point of the own rectangle at which the object stands.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    private Vector2 mAnchorMin = Middle, mAnchorMax = Middle, mPivot = Middle, mSizeDelta = new(100, 100), mAnchored;
    private float mZ;

    public Vector2 AnchorMin
    {
        get => mAnchorMin;
        set => Set(ref mAnchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => mAnchorMax;
        set => Set(ref mAnchorMax, value);
    }

    /// <summary>Moving the pivot moves the rectangle; writing the old offsets back undoes that.</summary>
    public Vector2 Pivot
    {
        get => mPivot;
        set => Set(ref mPivot, value);
    }

    /// <summary>The size beyond the rectangle of the anchors; with both anchors in one point, the size itself.</summary>
    public Vector2 SizeDelta
    {
        get => mSizeDelta;
        set => Set(ref mSizeDelta, value);
    }

    /// <summary>The place of the pivot, from its point among the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => mAnchored;
        set => Set(ref mAnchored, value);
    }

    [NotInScene]
    public Vector3 AnchoredPosition3D
    {
        get => new(mAnchored, mZ);
        set
        {
            Z = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>The local depth.</summary>
    public float Z
    {
        get => mZ;
        set
        {
            if (mZ == value) return;
            mZ = value;
            Touch();
        }
    }

    /// <summary>The lower left corner, from the lower left anchor.</summary>
    [NotInScene]
    public Vector2 OffsetMin
    {
        get => mAnchored - mSizeDelta * mPivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - mPivot);
        }
    }

    /// <summary>The upper right corner, from the upper right anchor.</summary>
    [NotInScene]
    public Vector2 OffsetMax
    {
        get => mAnchored + mSizeDelta * (Vector2.One - mPivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * mPivot;
        }
    }

    /// <summary>The size, whatever it comes from.</summary>
    public Vector2 Size => (mAnchorMax - mAnchorMin) * ParentRect.Size + mSizeDelta;

    /// <summary>The own rectangle, seen from the pivot.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-mPivot.X * size.X, -mPivot.Y * size.Y, size.X, size.Y);
        }
    }

    [NotInScene]
    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + mAnchored, mZ);
        set
        {
            Z = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>Sets the size along one axis (0 across, 1 upwards), whatever the anchors.</summary>
    public void SetSize(int axis, float size)
    {
        var delta = mSizeDelta;
        delta[axis] = size - ParentRect.Size[axis] * (mAnchorMax[axis] - mAnchorMin[axis]);
        SizeDelta = delta;
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var (rect, world) = (Rect, World);
        corners[0] = Vector3.Transform(new Vector3(rect.Left, rect.Bottom, 0), world);
        corners[1] = Vector3.Transform(new Vector3(rect.Left, rect.Top, 0), world);
        corners[2] = Vector3.Transform(new Vector3(rect.Right, rect.Top, 0), world);
        corners[3] = Vector3.Transform(new Vector3(rect.Right, rect.Bottom, 0), world);
    }

    /// <summary>Fills the parent's rectangle, less a margin.</summary>
    public void Stretch(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-2 * margin);
        AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The rectangle that the anchors divide; a canvas without a rectangle above it takes the whole screen.</summary>
    private Rect ParentRect => Owner?.Parent?.Transform is RectTransform parent ? parent.Rect : default;

    private Vector2 AnchorPoint
    {
        get
        {
            var around = ParentRect;
            return around.Min + around.Size * (mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot);
        }
    }

    internal override void TakeOver(Transform original)
    {
        if (original is RectTransform rect)
        {
            (mAnchorMin, mAnchorMax, mPivot) = (rect.mAnchorMin, rect.mAnchorMax, rect.mPivot);
            (mSizeDelta, mAnchored, mZ) = (rect.mSizeDelta, rect.mAnchored, rect.mZ);
        }
        base.TakeOver(original);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Touch();
        if (Owner is { IsLive: true }) Stage.TreeChanged();
    }
}
