/*
 * Passes a menu's changes of visibility and state on to widgets that aren't among its items. The
 * constructor subscribes to the menu, and the owner has to call Release when it is destroyed, as
 * PageFlip and ScrollableRect do.
 */
namespace DEZidaz;

/// <summary>Widgets beside a list, such as arrows: they share its visibility and state, but send their events elsewhere.</summary>
internal sealed class MenuParts
{
    private readonly UIMenu mMenu;
    private readonly UIWidget[] mWidgets;

    public MenuParts(UIMenu menu, UIEvents events, params UIWidget?[] widgets)
    {
        mMenu = menu;
        // Owners pass their optional widgets as they are; unset ones are dropped here.
        mWidgets = [.. widgets.Where(widget => widget != null).Select(widget => widget!)];
        foreach (var widget in mWidgets)
        {
            widget.pEventTarget = events;
            widget.Initialize(menu, null);
        }
        menu.OnVisibilityChanged += OnVisibilityChanged;
        menu.OnMenuStateChanged += OnStateChanged;
    }

    /// <summary>
    /// Without this, the menu would keep the object alive and go on calling it.
    /// </summary>
    public void Release()
    {
        mMenu.OnVisibilityChanged -= OnVisibilityChanged;
        mMenu.OnMenuStateChanged -= OnStateChanged;
    }

    private void OnVisibilityChanged(bool visible)
    {
        foreach (var widget in mWidgets)
            if (widget != null)
                widget.OnParentSetVisible(visible);
    }

    private void OnStateChanged(WidgetState state)
    {
        foreach (var widget in mWidgets)
            if (widget != null)
                widget.OnParentSetState(state);
    }
}
