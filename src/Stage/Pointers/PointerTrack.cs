namespace Zidaz;

/// <summary>
/// Tracks one pointer from press to release and raises its events. In each tick: exit, enter and press, or drag start
/// and drag. On release: up, click, drop, drag end and exit.
/// </summary>
internal sealed class PointerTrack(int number)
{
    private readonly PointerEvent mEvent = new() { Pointer = number };
    private SceneObject? mHit;
    private SceneObject? mEntered;
    private SceneObject? mClicked;
    private SceneObject? mDragged;
    private Vector2 mTold;

    public int Number => number;

    public bool IsOverCanvas { get; private set; }

    /// <summary>True after the release. The track is kept for the rest of the tick.</summary>
    public bool IsOver { get; private set; }

    public void Follow(Touch touch)
    {
        mEvent.Position = touch.Position;
        mEvent.HasRested = Inputs.IsResting(number);
        if (touch.Phase != TouchPhase.Canceled)
        {
            LookBelow();
            if (touch.Phase == TouchPhase.Began)
                Press();
            else
                Move();
        }
        if (touch.Phase >= TouchPhase.Ended)
            Lift(touch.Phase == TouchPhase.Canceled);
        mTold = touch.Position;
    }

    private void LookBelow()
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
        PointerCalls.Tell(mEntered, mEvent, PointerCalls.Enter);
    }

    private void Press()
    {
        mTold = mEvent.PressPosition = mEvent.Position;
        mEvent.Delta = default;
        TextField.LeaveFor(mHit);
        mClicked = PointerCalls.Find<IPointerClick>(mHit);
        // An object that only handles clicks also counts as pressed.
        mEvent.Pressed = PointerCalls.Find<IPointerDown>(mHit) is { } pressed ? pressed : mClicked;
        PointerCalls.Tell(mEvent.Pressed, mEvent, PointerCalls.Down);
        mDragged = PointerCalls.Find<IDrag>(mHit);
    }

    private void Move()
    {
        mEvent.Delta = mEvent.Position - mTold;
        if (mEvent.Delta == default || mDragged == null)
            return;
        if (!mEvent.IsDragging)
        {
            if (Vector2.Distance(mEvent.Position, mEvent.PressPosition) < Pointers.DragThreshold)
                return;
            // If the object to be dragged has been deactivated since the press, its nearest draggable ancestor takes over.
            mDragged = PointerCalls.Find<IDrag>(mDragged);
            if (mDragged == null)
                return;
            BeginDrag();
        }
        PointerCalls.Tell(mDragged, mEvent, PointerCalls.Drag);
    }

    private void BeginDrag()
    {
        mEvent.IsDragging = true;
        mEvent.Dragged = mDragged;
        PointerCalls.Tell(mDragged, mEvent, PointerCalls.BeginDrag);
        if (ReferenceEquals(mEvent.Pressed, mDragged))
            return;
        // An ancestor has taken over the drag (a scrolling list, for example), so the pressed object is released without a click.
        var pressed = mEvent.Pressed;
        mEvent.Pressed = null;
        mClicked = null;
        PointerCalls.Tell(pressed, mEvent, PointerCalls.Up, ends: true);
    }

    private void Lift(bool canceled)
    {
        IsOver = true;
        mEvent.Delta = default;
        var below = mHit;
        PointerCalls.Tell(mEvent.Pressed, mEvent, PointerCalls.Up, ends: true);
        if (
            !canceled
            && !mEvent.HasRested
            && mClicked != null
            && ReferenceEquals(PointerCalls.Find<IPointerClick>(below), mClicked)
        )
            PointerCalls.Tell(mClicked, mEvent, PointerCalls.Click);
        if (mEvent.IsDragging)
        {
            if (!canceled)
                PointerCalls.Tell(PointerCalls.Find<IDrop>(below), mEvent, PointerCalls.Drop);
            PointerCalls.Tell(mDragged, mEvent, PointerCalls.EndDrag, ends: true);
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
        PointerCalls.Tell(left, mEvent, PointerCalls.Exit, ends: true);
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
