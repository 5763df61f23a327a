namespace DEZidaz;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Which items are in view, and the ways in which the list moves.</summary>
public partial class UIMenu
{
    /// <summary>The list takes no touches while an item moves to the centre.</summary>
    public bool m_NonInteractiveWhileScrollToCenter;
    public TweenParam m_ScrollToCenterTweenParam = new();

    private List<UIWidget> mCurrentVisibleWidgets = [];
    private List<UIWidget> mNewVisibleWidgets = [];
    private WidgetState mPreviousWidgetState;
    private Vector2 mPrevScrollValue;
    private bool mIsUpdateDue;

    public event Action? OnWidgetScrollToCenterComplete;

    /// <summary>The item by which a finger pulls the list.</summary>
    protected (UIWidget Item, PointerEvent Finger)? pPull { get; private set; }

    /// <summary>An item has left the view: lets go of what costs memory.</summary>
    protected virtual void UnloadWidget(UIWidget widget) { }

    /// <summary>An item has come into view: the time to load its pictures.</summary>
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

    /// <summary>For a list that closes: what was in view comes again with the next update.</summary>
    protected void UnloadWidgetsInView()
    {
        foreach (var widget in mCurrentVisibleWidgets)
            if (widget != null)
                UnloadWidget(widget);
        mCurrentVisibleWidgets.Clear();
    }

    /// <summary>Once the layout has placed new items.</summary>
    public IEnumerator UpdateWidgetsInViewWithDelay()
    {
        yield return Wait.EndOfFrame;
        mIsUpdateDue = false;
        UpdateWidgetsInView();
    }

    /// <summary>Back to the first item.</summary>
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
            // One that moves already has taken the state that counts.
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

    /// <summary>A new item has its data by then.</summary>
    internal void UpdateWidgetsInViewLater()
    {
        // One for all that change in this tick; of an inactive list, when it is switched on.
        if (mIsUpdateDue)
            return;
        mIsUpdateDue = true;
        if (IsActive)
            StartRoutine(UpdateWidgetsInViewWithDelay());
    }

    /// <summary>An item counts by its pivot.</summary>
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

    // A finger holds a list that still glides.
    private void OnItemPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        if (isPressed && pScrollRect != null)
            pScrollRect.Velocity = default;
    }

    // An item that is taken away hears nothing of the finger's end, and a list that is held for ever stays out of sight.
    private void EndPull(UIWidget removed)
    {
        if (pPull is not { } pull || pull.Item != removed)
            return;
        pPull = null;
        if (pScrollRect != null)
            pScrollRect.OnEndDrag(pull.Finger);
    }

    // Nor does it in a list that takes no touches by then.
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
        // Another finger may pull by now.
        if (pPull?.Finger == eventData)
            pPull = null;
        if (pScrollRect != null && pScrollRect.Enabled)
            pScrollRect.OnEndDrag(eventData);
        if (mPageFlip != null)
            mPageFlip.OnEndDrag(eventData);
    }
}
