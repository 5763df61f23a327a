namespace Zidaz;

/// <summary>Scrolling view of content larger than the visible area: by dragging (with inertia), mouse wheel, scroll bars and code.</summary>
[Needs(typeof(RectTransform))]
public class ScrollView : Component, IBeginDrag, IDrag, IEndDrag, IScroll
{
    // Resistance when the content is dragged beyond its end, and the seconds in which it springs back.
    private const float Softness = .55f;
    private const float ReturnTime = .1f;

    // Minimum size of the thumb as a fraction of the scroll bar, so that a finger can still grab it.
    private const float SmallestThumb = .1f;

    /// <summary>Tolerance in units for rounding errors.</summary>
    private const float Tolerance = .01f;

    private Vector2 mVelocity;
    private Vector2 mGrip;
    private Vector2 mBefore;
    private Vector2 mReportedPosition;
    private Vector2 mKnownView;
    private Vector2 mKnownContent;
    private Scrollbar? mObservedHorizontalBar;
    private Scrollbar? mObservedVerticalBar;
    private bool mIsDragged;
    private int mFinger;
    private bool mIsShowingPlace;

    public RectTransform? Content { get; set; }

    /// <summary>Visible area. If null, the component's own rectangle.</summary>
    public RectTransform? Viewport { get; set; }

    public bool Horizontal { get; set; } = true;

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    public bool HasInertia { get; set; } = true;

    /// <summary>Fraction of the speed that is left after one second of gliding.</summary>
    public float Deceleration { get; set; } = .135f;

    public float WheelStep { get; set; } = 40;

    public Scrollbar? HorizontalBar { get; set; }

    public Scrollbar? VerticalBar { get; set; }

    public ScrollbarVisibility HorizontalVisibility { get; set; }

    public ScrollbarVisibility VerticalVisibility { get; set; }

    /// <summary>Normalized scroll position: 0 is left or bottom, 1 is right or top. Clamped to 0..1 unless the movement is free.</summary>
    [NotInScene]
    public Vector2 Place
    {
        get
        {
            var view = ViewBounds;
            var content = ContentBounds;
            return new Vector2(PlaceAlong(0, view, content), PlaceAlong(1, view, content));
        }
        set
        {
            SetPlace(0, value.X);
            SetPlace(1, value.Y);
        }
    }

    [NotInScene]
    public Vector2 Velocity
    {
        get => mVelocity;
        set => mVelocity = value;
    }

    /// <summary>The content's rectangle in the coordinates of the viewport.</summary>
    public Rect ContentBounds
    {
        get
        {
            if (Content == null)
                return default;
            Span<Vector3> corners = stackalloc Vector3[4];
            Content.GetWorldCorners(corners);
            var toView = View.WorldInverse;
            var min = new Vector2(float.PositiveInfinity);
            var max = new Vector2(float.NegativeInfinity);
            foreach (var corner in corners)
            {
                var local = Vector3.Transform(corner, toView);
                min = Vector2.Min(min, new Vector2(local.X, local.Y));
                max = Vector2.Max(max, new Vector2(local.X, local.Y));
            }
            return Rect.FromCorners(min, max);
        }
    }

    public Rect ViewBounds => View.Rect;

    public event Action<Vector2>? Changed;

    private RectTransform View => Viewport != null ? Viewport : (RectTransform)Transform;

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (!IsActive || Content == null || !CanvasHitTest.TryGetLocal(View, e.PressPosition, out mGrip))
            return;
        mIsDragged = true;
        mFinger = e.Pointer;
        mVelocity = default;
        mGrip -= ContentBounds.Min;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (
            !mIsDragged
            || e.Pointer != mFinger
            || Content == null
            || !CanvasHitTest.TryGetLocal(View, e.Position, out var point)
        )
            return;
        var way = point - mGrip - ContentBounds.Min;
        var beyond = Beyond(way);
        if (Movement != ScrollMovement.Free)
            way += beyond;
        if (Movement == ScrollMovement.Elastic)
            way -= new Vector2(Soften(beyond.X, ViewBounds.Width), Soften(beyond.Y, ViewBounds.Height));
        Move(way);
    }

    public virtual void OnEndDrag(PointerEvent e) => mIsDragged &= e.Pointer != mFinger;

    public virtual void OnScroll(PointerEvent e)
    {
        if (!IsActive || Content == null)
            return;
        // Most wheels only turn one way, so a view that only scrolls sideways uses the vertical direction.
        var way = Vertical
            ? new Vector2(e.Wheel.X, -e.Wheel.Y)
            : new Vector2(e.Wheel.X == 0 ? e.Wheel.Y : e.Wheel.X, 0);
        way *= WheelStep;
        if (Movement != ScrollMovement.Free)
            way += Beyond(way);
        mVelocity = default;
        Move(way);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        mIsDragged = false;
        mVelocity = default;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (mObservedHorizontalBar is not null)
            mObservedHorizontalBar.Changed -= OnAcross;
        if (mObservedVerticalBar is not null)
            mObservedVerticalBar.Changed -= OnUpwards;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Content == null)
            return;
        if (!mIsDragged)
            Glide();
        else if (HasInertia)
            mVelocity = Vector2.Lerp(mVelocity, (Content.AnchoredPosition - mBefore) / Clock.RealDelta, .25f);
        FollowLayout();
        mBefore = Content.AnchoredPosition;
        var position = Place;
        if (Vector2.DistanceSquared(position, mReportedPosition) < 1e-10f)
            return;
        mReportedPosition = position;
        RaiseChanged();
    }

    /// <summary>First layout pass: shows or hides the horizontal scroll bar, and makes room for the vertical one beside the view.</summary>
    protected internal virtual void LayoutAcross()
    {
        ShowBar(0, HorizontalBar, HorizontalVisibility, Horizontal);
        if (VerticalBar != null && VerticalVisibility == ScrollbarVisibility.HidingWiderView)
            MakeRoom(0, VerticalBar);
    }

    /// <summary>Second layout pass: the same for the vertical direction.</summary>
    protected internal virtual void LayoutUpwards()
    {
        ShowBar(1, VerticalBar, VerticalVisibility, Vertical);
        if (HorizontalBar != null && HorizontalVisibility == ScrollbarVisibility.HidingWiderView)
            MakeRoom(1, HorizontalBar);
    }

    private protected void RaiseChanged() => ExceptionGuard.Raise(this, Changed, Place);

    /// <summary>Adapts to a new size of content or view. Content that fits moves to its start, and never leaves a gap at its end.</summary>
    internal void FollowLayout()
    {
        if (Content == null)
            return;
        if (ViewBounds.Size != mKnownView || ContentBounds.Size != mKnownContent)
        {
            LayoutAcross();
            LayoutUpwards();
            mKnownView = ViewBounds.Size;
            mKnownContent = ContentBounds.Size;
            if (Movement != ScrollMovement.Free && !mIsDragged)
                Move(Beyond(default));
        }
        ShowPlace();
    }

    private void Glide()
    {
        var way = Vector2.Zero;
        var beyond = Movement == ScrollMovement.Free ? default : Beyond(default);
        for (var axis = 0; axis < 2; axis++)
        {
            var speed = mVelocity[axis];
            if (MathF.Abs(beyond[axis]) > Tolerance)
            {
                way[axis] =
                    Movement == ScrollMovement.Elastic
                        ? Maths.SmoothDamp(0, beyond[axis], ref speed, ReturnTime, Clock.RealDelta)
                        : beyond[axis];
                if (MathF.Abs(beyond[axis] - way[axis]) < .1f)
                {
                    way[axis] = beyond[axis];
                    speed = 0;
                }
            }
            else if (speed != 0)
            {
                speed = HasInertia ? speed * MathF.Pow(Deceleration, Clock.RealDelta) : 0;
                if (MathF.Abs(speed) < 1)
                    speed = 0;
                way[axis] = speed * Clock.RealDelta;
            }
            mVelocity[axis] = speed;
        }
        if (way == default)
            return;
        if (Movement == ScrollMovement.Clamped)
            way += Beyond(way);
        Move(way);
    }

    /// <summary>Returns the correction that is needed after a movement so that the content still covers the view.</summary>
    private Vector2 Beyond(Vector2 way)
    {
        var view = ViewBounds;
        var content = ContentBounds;
        var back = Vector2.Zero;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!(axis == 0 ? Horizontal : Vertical))
                continue;
            var low = view.Min[axis] - content.Min[axis] - way[axis];
            var high = view.Max[axis] - content.Max[axis] - way[axis];
            if (content.Size[axis] <= view.Size[axis])
                back[axis] = axis == 0 ? low : high;
            else if (low < 0)
                back[axis] = low;
            else if (high > 0)
                back[axis] = high;
        }
        return back;
    }

    private void Move(Vector2 way)
    {
        if (!Horizontal)
            way.X = 0;
        if (!Vertical)
            way.Y = 0;
        if (way == default || Content == null)
            return;
        // Converted to world space, because the content may be scaled differently from the view.
        var world = Vector3.TransformNormal(new Vector3(way, 0), View.World);
        Content.Position += world;
    }

    private float PlaceAlong(int axis, Rect view, Rect content)
    {
        var hidden = content.Size[axis] - view.Size[axis];
        return hidden <= Tolerance ? axis : (view.Min[axis] - content.Min[axis]) / hidden;
    }

    private void SetPlace(int axis, float place)
    {
        if (Content == null)
            return;
        if (Movement != ScrollMovement.Free)
            place = Math.Clamp(place, 0, 1);
        var view = ViewBounds;
        var content = ContentBounds;
        var way = Vector2.Zero;
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= Tolerance)
            return;
        way[axis] = view.Min[axis] - place * hidden - content.Min[axis];
        if (MathF.Abs(way[axis]) < .001f)
            return;
        mVelocity[axis] = 0;
        Move(way);
    }

    private void ShowBar(int axis, Scrollbar? bar, ScrollbarVisibility visibility, bool moves)
    {
        if (bar == null || visibility == ScrollbarVisibility.Permanent)
            return;
        bar.Owner.Active = moves && ContentBounds.Size[axis] > ViewBounds.Size[axis] + Tolerance;
    }

    /// <summary>Shrinks or widens the view to make room for a scroll bar beside it.</summary>
    private void MakeRoom(int axis, Scrollbar bar)
    {
        if (Viewport == null)
            return;
        var needed = bar.Owner.Active ? ((RectTransform)bar.Transform).Size[axis] : 0;
        if (axis == 0)
            Viewport.OffsetMax = Viewport.OffsetMax with { X = -needed };
        else
            Viewport.OffsetMin = Viewport.OffsetMin with { Y = needed };
    }

    private void ShowPlace()
    {
        if (!ReferenceEquals(mObservedHorizontalBar, HorizontalBar))
        {
            if (mObservedHorizontalBar is not null)
                mObservedHorizontalBar.Changed -= OnAcross;
            if (HorizontalBar != null)
                HorizontalBar.Changed += OnAcross;
            mObservedHorizontalBar = HorizontalBar;
        }
        if (!ReferenceEquals(mObservedVerticalBar, VerticalBar))
        {
            if (mObservedVerticalBar is not null)
                mObservedVerticalBar.Changed -= OnUpwards;
            if (VerticalBar != null)
                VerticalBar.Changed += OnUpwards;
            mObservedVerticalBar = VerticalBar;
        }
        mIsShowingPlace = true;
        var view = ViewBounds.Size;
        var content = ContentBounds.Size;
        var position = Place;
        if (HorizontalBar != null)
        {
            HorizontalBar.ThumbSize = Math.Max(view.X / Math.Max(content.X, 1), SmallestThumb);
            HorizontalBar.Value = position.X;
        }
        if (VerticalBar != null)
        {
            VerticalBar.ThumbSize = Math.Max(view.Y / Math.Max(content.Y, 1), SmallestThumb);
            VerticalBar.Value = position.Y;
        }
        mIsShowingPlace = false;
    }

    private void OnAcross(float value)
    {
        if (!mIsShowingPlace)
            SetPlace(0, value);
    }

    private void OnUpwards(float value)
    {
        if (!mIsShowingPlace)
            SetPlace(1, value);
    }

    private static float Soften(float beyond, float view) =>
        view <= 0 ? 0 : (1 - 1 / (MathF.Abs(beyond) * Softness / view + 1)) * view * MathF.Sign(beyond);
}
