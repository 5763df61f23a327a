namespace Zidaz;

/// <summary>
/// Tracks one pointer from press to release and raises its events. In each tick: exit, enter and press, or drag start
/// and drag. On release: up, click, drop, drag end and exit.
/// </summary>
internal sealed class PointerTracker(int number)
{
    private readonly PointerEvent mEvent = new() { Pointer = number };
    private SceneObject? mHit;
    private SceneObject? mEntered;
    private SceneObject? mClicked;
    private SceneObject? mDragged;
    private Vector2 mLastPosition;
    private double mPressedAt;
    private bool mHasRested;

    public int Number => number;

    public bool IsOverCanvas { get; private set; }

    /// <summary>True if the press was an eager tap on something that has gone, and the pointer hasn't moved on since.</summary>
    public bool IsEager { get; private set; }

    /// <summary>True after the release. The track is kept for the rest of the tick.</summary>
    public bool IsFinished { get; private set; }

    /// <summary>Returns the object that a press reaches. One that only handles clicks also counts as pressed.</summary>
    public static SceneObject? FindPressed(SceneObject? hit) =>
        PointerDispatcher.Find<IPointerDown>(hit) ?? PointerDispatcher.Find<IPointerClick>(hit);

    public void LetRest(Predicate<SceneObject> changes) =>
        mHasRested |= mEvent.Pressed is { } pressed && changes(pressed);

    public void Update(Touch touch)
    {
        mEvent.Position = touch.Position;
        mEvent.HasRested = mHasRested || Inputs.IsResting(number);
        if (touch.Phase != TouchPhase.Canceled)
        {
            HitTest();
            if (touch.Phase == TouchPhase.Began)
                Press();
            else
                Move();
        }
        if (touch.Phase >= TouchPhase.Ended)
            Lift(touch.Phase == TouchPhase.Canceled);
        mLastPosition = touch.Position;
    }

    private void HitTest()
    {
        var hit = Pointers.FindTop(mEvent.Position, out var camera, out var isCanvas);
        mHit = hit.Object;
        IsOverCanvas = isCanvas;
        mEvent.Below = hit.Object;
        mEvent.Camera = camera;
        mEvent.WorldPosition = hit.Point;
        if (ReferenceEquals(FindHover(mHit), mEntered))
            return;
        Exit();
        // The exit handler may have deactivated the object under the pointer, so it is looked up again.
        mEntered = FindHover(mHit);
        PointerDispatcher.Dispatch(mEntered, mEvent, PointerDispatcher.Enter);
    }

    private void Press()
    {
        mLastPosition = mEvent.PressPosition = mEvent.Position;
        mEvent.Delta = default;
        TextField.LeaveFor(mHit);
        mPressedAt = EagerTaps.Now;
        var pressed = FindPressed(mHit);
        IsEager = EagerTaps.IsLate(pressed, mEvent.Position);
        if (!IsEager)
        {
            mClicked = PointerDispatcher.Find<IPointerClick>(mHit);
            mEvent.Pressed = pressed;
            PointerDispatcher.Dispatch(mEvent.Pressed, mEvent, PointerDispatcher.Down);
        }
        // A finger that moves on is no eager tap, so it can always drag.
        mDragged = PointerDispatcher.Find<IDrag>(mHit);
    }

    private void Move()
    {
        mEvent.Delta = mEvent.Position - mLastPosition;
        var hasMoved = Vector2.Distance(mEvent.Position, mEvent.PressPosition) >= Pointers.DragThreshold;
        IsEager &= !hasMoved;
        if (mEvent.Delta == default || mDragged == null)
            return;
        if (!mEvent.IsDragging)
        {
            if (!hasMoved)
                return;
            // If the object to be dragged has been deactivated since the press, its nearest draggable ancestor takes over.
            mDragged = PointerDispatcher.Find<IDrag>(mDragged);
            if (mDragged == null)
                return;
            BeginDrag();
        }
        PointerDispatcher.Dispatch(mDragged, mEvent, PointerDispatcher.Drag);
    }

    private void BeginDrag()
    {
        mEvent.IsDragging = true;
        mEvent.Dragged = mDragged;
        PointerDispatcher.Dispatch(mDragged, mEvent, PointerDispatcher.BeginDrag);
        if (ReferenceEquals(mEvent.Pressed, mDragged))
            return;
        // An ancestor has taken over the drag (a scrolling list, for example), so the pressed object is released without a click.
        var pressed = mEvent.Pressed;
        mEvent.Pressed = null;
        mClicked = null;
        PointerDispatcher.Dispatch(pressed, mEvent, PointerDispatcher.Up, ends: true);
    }

    private void Lift(bool canceled)
    {
        IsFinished = true;
        mEvent.Delta = default;
        var below = mHit;
        var isTap = Vector2.Distance(mEvent.Position, mEvent.PressPosition) <= TouchTracker.TapDistance;
        if (mEvent is { Pressed: { } tapped, IsDragging: false } && isTap && !canceled)
            EagerTaps.Remember(tapped, mEvent.Position, mPressedAt);
        PointerDispatcher.Dispatch(mEvent.Pressed, mEvent, PointerDispatcher.Up, ends: true);
        if (
            !canceled
            && !mEvent.HasRested
            && mClicked != null
            && ReferenceEquals(PointerDispatcher.Find<IPointerClick>(below), mClicked)
        )
            PointerDispatcher.Dispatch(mClicked, mEvent, PointerDispatcher.Click);
        if (mEvent.IsDragging)
        {
            if (!canceled)
                PointerDispatcher.Dispatch(PointerDispatcher.Find<IDrop>(below), mEvent, PointerDispatcher.Drop);
            PointerDispatcher.Dispatch(mDragged, mEvent, PointerDispatcher.EndDrag, ends: true);
        }
        mEvent.IsDragging = false;
        mEvent.Pressed = null;
        mEvent.Dragged = null;
        Exit();
    }

    private void Exit()
    {
        var left = mEntered;
        mEntered = null;
        PointerDispatcher.Dispatch(left, mEvent, PointerDispatcher.Exit, ends: true);
    }

    private static SceneObject? FindHover(SceneObject? from)
    {
        for (var o = from; o is { IsDestroyed: false }; o = o.Parent)
            foreach (var component in o.Components)
                if (component is IPointerEnter or IPointerExit && component.IsActive)
                    return o;
        return null;
    }
}
