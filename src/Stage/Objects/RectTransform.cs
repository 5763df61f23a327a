namespace Zidaz;

/// <summary>
/// Transform of a rectangle on a canvas, for user interface layout. Its corners follow the parent's rectangle through
/// the anchors (0 is left or bottom, 1 is right or top). The pivot is the point within the rectangle that marks the
/// object's position. A root canvas always fills the screen.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    private Vector2 mAnchorMin = Middle;
    private Vector2 mAnchorMax = Middle;
    private Vector2 mPivot = Middle;
    private Vector2 mSizeDelta = new(100, 100);
    private Vector2 mAnchored;
    private float mZ;

    // Cached layout, calculated together with the world position.
    private Vector2 mSize;
    private Vector2 mAnchorPoint;
    private bool mIsRootCanvas;

    public Vector2 AnchorMin
    {
        get => mAnchorMin;
        set => Set(ref mAnchorMin, value, resizes: true);
    }

    public Vector2 AnchorMax
    {
        get => mAnchorMax;
        set => Set(ref mAnchorMax, value, resizes: true);
    }

    /// <summary>Pivot from 0 to 1 on each axis. Changing it moves the rectangle; to keep it in place, write back the old offsets.</summary>
    public Vector2 Pivot
    {
        get => mPivot;
        set => Set(ref mPivot, value);
    }

    /// <summary>Size relative to the rectangle between the anchors. If both anchors are the same point, this is the size itself.</summary>
    public Vector2 SizeDelta
    {
        get => Settled(ref mSizeDelta);
        set => Set(ref mSizeDelta, value, resizes: true);
    }

    /// <summary>Position of the pivot relative to its reference point between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => Settled(ref mAnchored);
        set => Set(ref mAnchored, value);
    }

    [NotInScene]
    public Vector3 AnchoredPosition3D
    {
        get => new(AnchoredPosition, mZ);
        set
        {
            Z = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>Local depth. For the root of a canvas in camera space, the distance of its plane in the world.</summary>
    public float Z
    {
        get => mZ;
        set
        {
            if (mZ == value)
                return;
            mZ = value;
            Invalidate();
        }
    }

    /// <summary>Lower left corner relative to the lower left anchor.</summary>
    [NotInScene]
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - mSizeDelta * mPivot;
        set
        {
            var change = value - OffsetMin;
            var position = mAnchored + change * (Vector2.One - mPivot);
            SizeDelta -= change;
            AnchoredPosition = position;
        }
    }

    /// <summary>Upper right corner relative to the upper right anchor.</summary>
    [NotInScene]
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + mSizeDelta * (Vector2.One - mPivot);
        set
        {
            var change = value - OffsetMax;
            var position = mAnchored + change * mPivot;
            SizeDelta += change;
            AnchoredPosition = position;
        }
    }

    /// <summary>Final size after layout.</summary>
    public Vector2 Size
    {
        get
        {
            UpdateWorld();
            return mSize;
        }
    }

    /// <summary>The rectangle in local coordinates, with the pivot as the origin.</summary>
    public Rect Rect
    {
        get
        {
            UpdateWorld();
            return new Rect(-mPivot.X * mSize.X, -mPivot.Y * mSize.Y, mSize.X, mSize.Y);
        }
    }

    [NotInScene]
    public override Vector3 LocalPosition
    {
        get
        {
            UpdateWorld();
            return PlaceInParent;
        }
        set
        {
            UpdateWorld();
            if (mIsRootCanvas)
                return;
            Z = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y) - mAnchorPoint;
        }
    }

    /// <summary>Layout group on this object that arranges its children, or null.</summary>
    internal LayoutGroup? Group { get; set; }

    /// <summary>Size fitter that determines the size of this rectangle, or null.</summary>
    internal SizeFitter? Fitter { get; set; }

    /// <summary>Sets the final size along one axis (0 is horizontal, 1 is vertical), whatever the anchors are.</summary>
    public void SetSize(int axis, float size)
    {
        var delta = SizeDelta;
        delta[axis] = size - AreaOf(Above).Size[axis] * (mAnchorMax[axis] - mAnchorMin[axis]);
        SizeDelta = delta;
    }

    /// <summary>Writes the corners in world space: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        var world = World;
        corners[0] = Vector3.Transform(new Vector3(rect.Left, rect.Bottom, 0), world);
        corners[1] = Vector3.Transform(new Vector3(rect.Left, rect.Top, 0), world);
        corners[2] = Vector3.Transform(new Vector3(rect.Right, rect.Top, 0), world);
        corners[3] = Vector3.Transform(new Vector3(rect.Right, rect.Bottom, 0), world);
    }

    /// <summary>Stretches the rectangle to fill its parent, with an optional margin on all sides.</summary>
    public void Stretch(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-2 * margin);
        AnchoredPosition = Vector2.Zero;
    }

    internal override void CopyFrom(Transform original)
    {
        if (original is RectTransform rect)
        {
            mAnchorMin = rect.mAnchorMin;
            mAnchorMax = rect.mAnchorMax;
            mPivot = rect.mPivot;
            mSizeDelta = rect.mSizeDelta;
            mAnchored = rect.mAnchored;
            mZ = rect.mZ;
        }
        base.CopyFrom(original);
    }

    internal override void ChildrenChanged()
    {
        if (Group is not null)
            CanvasLayout.Request(Group);
        if (Fitter is not null)
            CanvasLayout.Request(Fitter);
    }

    private protected override Vector3 PlaceInParent => new(mAnchorPoint + mAnchored, mZ);

    private protected override bool FindOwnPlace(Transform? parent, ref Matrix4x4 world, ref Quaternion rotation)
    {
        var canvas = RootCanvas;
        mIsRootCanvas = canvas is not null;
        if (canvas is not null)
        {
            mSize = new Vector2(Screen.Width, Screen.Height);
            canvas.PlaceRoot(mPivot, mZ, out world, out rotation);
            mAnchorPoint = new Vector2(world.M41, world.M42) - mAnchored;
            return true;
        }
        var around = AreaOf(parent as RectTransform);
        mSize = (mAnchorMax - mAnchorMin) * around.Size + mSizeDelta;
        mAnchorPoint = around.Min + around.Size * (mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot);
        return false;
    }

    private protected override void ParentMoved()
    {
        base.ParentMoved();
        // With stretched anchors the size may have changed too. The layout group checks whether it really has.
        if (mAnchorMin != mAnchorMax)
            ChildrenChanged();
    }

    private RectTransform? Above => Owner?.Parent?.Transform as RectTransform;

    /// <summary>The canvas on this object if it is a root canvas (not nested in another one), or null.</summary>
    private Canvas? RootCanvas
    {
        get
        {
            if (Owner is null || Owner.Get<Canvas>() is not { IsDestroyed: false } canvas)
                return null;
            return Owner.Parent is null || Owner.Parent.GetAbove<Canvas>() is null ? canvas : null;
        }
    }

    /// <summary>The parent rectangle that the anchors refer to. Empty if the parent isn't on a canvas.</summary>
    private static Rect AreaOf(RectTransform? above) => above is null ? default : above.Rect;

    private Vector2 Settled(ref Vector2 field)
    {
        if (CanvasLayout.IsWaiting)
            CanvasLayout.RunRequested();
        return field;
    }

    // Finishes pending layout first, so that it can't overwrite the new value later.
    private void Set(ref Vector2 field, Vector2 value, bool resizes = false)
    {
        if (CanvasLayout.IsWaiting)
            CanvasLayout.RunRequested();
        if (field == value)
            return;
        field = value;
        Invalidate();
        if (!resizes)
            return;
        ChildrenChanged();
        Above?.ChildrenChanged();
    }
}
