namespace DEZidaz;

/// <summary>Forwards the drag events of a widget to its screen, and keeps drags from counting as clicks.</summary>
public class UIWidgetDraggable : Component, IBeginDrag, IDrag, IEndDrag, IDrop
{
    private UIWidget? mWidget;

    public void OnBeginDrag(PointerEvent e)
    {
        if (IsHeard(e))
            mWidget!.pEventTarget!.TriggerOnBeginDrag(mWidget, e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsHeard(e))
            mWidget!.pEventTarget!.TriggerOnDrag(mWidget, e);
        Mark(e, true);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (IsHeard(e))
            mWidget!.pEventTarget!.TriggerOnEndDrag(mWidget, e);
        Mark(e, false);
    }

    /// <summary>Called when something is dropped on the widget.</summary>
    public void OnDrop(PointerEvent e)
    {
        if (IsHeard(e))
            mWidget!.pEventTarget!.TriggerOnDrop(mWidget, e);
    }

    protected override void Start() => mWidget = Get<UIWidget>();

    private bool IsHeard(PointerEvent e) =>
        mWidget != null
        && mWidget.IsPointerValid(e)
        && mWidget.pInteractableInHierarchy
        && mWidget.pEventTarget != null;

    private void Mark(PointerEvent e, bool isDragging)
    {
        if (mWidget != null && mWidget.IsPointerValid(e))
            mWidget.SetDragging(isDragging);
    }
}
