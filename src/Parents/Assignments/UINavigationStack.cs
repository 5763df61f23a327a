namespace DEZidaz;

/// <summary>Breadcrumb trail from the subjects to the current list. A tap leads back to a level.</summary>
public class UINavigationStack : UI
{
    public UIMenu m_NavigationStackMenu;

    private readonly Stack<UISelectableMenu> mMenuStack = new();

    public void Push(UISelectableMenu menu)
    {
        var item = (UIToggleButton)m_NavigationStackMenu.AddWidget(menu.m_DisplayName);
        item.pText = menu.m_DisplayName;
        item.pData = menu;
        mMenuStack.Push(menu);
        item.pChecked = true;
        // Levels with a single entry are skipped, so the trail leaves them out.
        if (menu.pMenuType != MenuType.Lesson)
            item.Owner.Active = menu.pChildWidgets.Count > 1;
    }

    public void ProcessStackOnItemSelection(UIWidget item)
    {
        while (mMenuStack.Count > 1 && !ReferenceEquals(mMenuStack.Peek(), item.pData))
        {
            var menu = mMenuStack.Pop();
            menu.pVisible = false;
            if (m_NavigationStackMenu.pChildWidgets.Find(one => ReferenceEquals(one.pData, menu)) is { } gone)
                m_NavigationStackMenu.RemoveWidget(gone, destroy: true);
        }
        mMenuStack.Peek().pVisible = true;
    }

    public void Close()
    {
        mMenuStack.Clear();
        m_NavigationStackMenu.ClearChildren();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget != null && fromUI == m_NavigationStackMenu && mMenuStack.Count > 0)
            ProcessStackOnItemSelection(widget);
    }
}
