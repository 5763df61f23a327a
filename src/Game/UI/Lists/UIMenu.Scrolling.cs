namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Scrolling of a list, and lazy loading of the items that are in view.</summary>
public partial class UIMenu
{
    /// <summary>True if the list ignores input while it scrolls an item to the center.</summary>
    public bool m_NonInteractiveWhileScrollToCenter;
    public TweenParam m_ScrollToCenterTweenParam = new();

    private List<UIWidget> mCurrentVisibleWidgets = [];
    private List<UIWidget> mNewVisibleWidgets = [];
    private WidgetState mPreviousWidgetState;
    private Vector2 mPrevScrollValue;
    private bool mIsUpdateDue;

    public event Action? OnWidgetScrollToCenterComplete;

    /// <summary>Item by which a finger is dragging the list.</summary>
    protected (UIWidget Item, PointerEvent Finger)? pPull { get; private set; }

    /// <summary>Called when an item has left the view, to release what takes up memory.</summary>
    protected virtual void UnloadWidget(UIWidget widget) { }

    /// <summary>Called when an item has come into view, to load its images.</summary>
    protected virtual void LoadWidget(UIWidget widget) { }

    public void UpdateWidgetsInView()
    {
        CollectWidgetsInView(mNewVisibleWidgets);
        foreach (var widget in mCurrentVisibleWidgets)
            if (widget != null && !mNewVisibleWidgets.Contains(widget))
                UnloadWidget(widget);
        foreach (var widget in mNewVisibleWidgets)
            if (!mCurrentVisibleWidgets.Contains(widget))
                LoadWidget(widget);
        (mCurrentVisibleWidgets, mNewVisibleWidgets) = (mNewVisibleWidgets, mCurrentVisibleWidgets);
        mNewVisibleWidgets.Clear();
    }

    /// <summary>Unloads all items when a list closes. Those in view are loaded again at the next update.</summary>
    protected void UnloadWidgetsInView()
    {
        foreach (var widget in mCurrentVisibleWidgets)
            if (widget != null)
                UnloadWidget(widget);
        mCurrentVisibleWidgets.Clear();
    }

    /// <summary>Coroutine: updates the items in view after the layout has positioned new ones.</summary>
    public IEnumerator UpdateWidgetsInViewWithDelay()
    {
        yield return Wait.EndOfFrame;
        mIsUpdateDue = false;
        UpdateWidgetsInView();
    }

    /// <summary>Scrolls back to the first item.</summary>
    public void ResetScrollRect()
    {
        if (pScrollRect == null)
            return;
        var place = pScrollRect.Place;
        if (pScrollRect.VerticalBar != null)
            place.Y = pScrollRect.VerticalBar.Direction == ScrollbarDirection.TopToBottom ? 0 : 1;
        if (pScrollRect.HorizontalBar != null)
            place.X = pScrollRect.HorizontalBar.Direction == ScrollbarDirection.LeftToRight ? 0 : 1;
        pScrollRect.Place = place;
    }

    public virtual void ScrollItemToCenter(Transform item) => ScrollItemToCenter(item.Owner.SiblingIndex);

    public virtual void ScrollItemToCenter(UIWidget item) => ScrollItemToCenter(item.Owner.SiblingIndex);

    public virtual void ScrollItemToCenter(int idx)
    {
        if (
            pScrollRect is not ScrollableRect view
            || view.Content == null
            || view.Viewport == null
            || idx < 0
            || idx >= view.Content.Owner.ChildCount
        )
            return;
        if (m_NonInteractiveWhileScrollToCenter)
        {
            // If the list is already scrolling, the state to restore has been stored before.
            if (m_ScrollToCenterTweenParam.pOnTweenCompleteCallback == null)
                mPreviousWidgetState = pState;
            pState = WidgetState.NOT_INTERACTIVE;
        }
        m_ScrollToCenterTweenParam.pOnTweenCompleteCallback = OnScrolledToCenter;
        view.ScrollItemToCenter(idx, m_ScrollToCenterTweenParam);
    }

    protected virtual void OnScrollValueChanged(Vector2 scrollValue)
    {
        if (scrollValue == mPrevScrollValue)
            return;
        mPrevScrollValue = scrollValue;
        UpdateWidgetsInView();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (mIsUpdateDue)
            StartRoutine(UpdateWidgetsInViewWithDelay());
    }

    /// <summary>Schedules an update for the end of the tick, when new items have their data.</summary>
    internal void UpdateWidgetsInViewLater()
    {
        // A single update covers all changes of a tick. For an inactive list, it follows when the list is enabled.
        if (mIsUpdateDue)
            return;
        mIsUpdateDue = true;
        if (IsActive)
            StartRoutine(UpdateWidgetsInViewWithDelay());
    }

    /// <summary>Collects the items in view, which are those whose pivot is in the viewport.</summary>
    private void CollectWidgetsInView(List<UIWidget> widgets)
    {
        widgets.Clear();
        if (pScrollRect == null || pScrollRect.Viewport == null)
            return;
        var area = pScrollRect.Viewport.Rect;
        var toView = pScrollRect.Viewport.WorldInverse;
        foreach (var widget in mChildWidgets)
        {
            var place = Vector3.Transform(widget.pPosition, toView);
            if (area.Contains(new Vector2(place.X, place.Y)))
                widgets.Add(widget);
        }
    }

    private void OnScrolledToCenter(object? tweened)
    {
        m_ScrollToCenterTweenParam.pOnTweenCompleteCallback = null;
        if (m_NonInteractiveWhileScrollToCenter)
            pState = mPreviousWidgetState;
        OnWidgetScrollToCenterComplete?.Invoke();
    }

    // A touch stops a list that is still gliding.
    private void OnItemPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        if (isPressed)
            (mHeld, mHeldUntil) = ((widget, eventData.Pointer), int.MaxValue);
        else if (mHeld?.Finger == eventData.Pointer)
            mHeldUntil = Clock.Tick;
        if (isPressed && pScrollRect != null)
            pScrollRect.Velocity = default;
    }

    // Ends the drag by a removed item, which won't receive the finger's release; the list would stay held out of place.
    private void EndPull(UIWidget removed)
    {
        if (pPull is not { } pull || pull.Item != removed)
            return;
        pPull = null;
        if (pScrollRect != null)
            pScrollRect.OnEndDrag(pull.Finger);
    }

    // Also ends a drag whose release was missed because the list no longer takes input.
    protected override void Update()
    {
        base.Update();
        if (pPull is { Finger.IsDragging: false } pull)
            EndPull(pull.Item);
    }

    private void OnItemBeginDrag(UIWidget widget, PointerEvent eventData)
    {
        pPull = (widget, eventData);
        if (pScrollRect != null && pScrollRect.Enabled)
            pScrollRect.OnBeginDrag(eventData);
    }

    private void OnItemDrag(UIWidget widget, PointerEvent eventData)
    {
        if (pScrollRect != null && pScrollRect.Enabled)
            pScrollRect.OnDrag(eventData);
    }

    private void OnItemEndDrag(UIWidget widget, PointerEvent eventData)
    {
        // Another finger may be dragging the list by now.
        if (pPull?.Finger == eventData)
            pPull = null;
        if (pScrollRect != null && pScrollRect.Enabled)
            pScrollRect.OnEndDrag(eventData);
        if (mPageFlip != null)
            mPageFlip.OnEndDrag(eventData);
    }
}
