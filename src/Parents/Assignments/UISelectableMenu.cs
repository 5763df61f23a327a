namespace DEZidaz;

/// <summary>One level on the way to a lesson. A choice fills the next level.</summary>
public class UISelectableMenu : UIMenu
{
    public UIAssignmentSkillTree m_UIAssignmentSkillTree;

    /// <summary>None for the first level, or the last.</summary>
    public UISelectableMenu? m_ParentMenu;
    public UISelectableMenu? m_ChildMenu;
    public AudioSequencer m_IntroVO;
    public MenuType m_MenuType;

    /// <summary>Stands in the way back to this level.</summary>
    public string m_DisplayName = "";

    public UISelectableMenu? pParentMenu
    {
        get => m_ParentMenu;
        set => m_ParentMenu = value;
    }
    public UISelectableMenu? pChildMenu
    {
        get => m_ChildMenu;
        set => m_ChildMenu = value;
    }
    public MenuType pMenuType
    {
        get => m_MenuType;
        set => m_MenuType = value;
    }
    public string pDisplayName
    {
        get => m_DisplayName;
        set => m_DisplayName = value;
    }

    public virtual void CreateMenuItems(AssignmentSkillTreeNode fromNode, int atDistance)
    {
        ClearChildren();
        if (m_ParentMenu != null)
            m_DisplayName = fromNode.pID;
        foreach (var node in AssignmentSkillTree.GetNodes(atDistance, fromNode))
        {
            var item = AddWidget(node.pID);
            if (item._Text != null)
                item.pText = node.pID;
            item.pData = node;
            if (m_MenuType == MenuType.Subject)
                item.pTextColor = ParentCenter.SubjectColors.Of(node.pID);
        }
        m_UIAssignmentSkillTree.OnMenuItemsCreated(this);
    }

    /// <summary>With all levels below.</summary>
    public virtual void Close()
    {
        pVisible = false;
        if (m_ChildMenu != null)
            m_ChildMenu.Close();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
            return;
        m_UIAssignmentSkillTree.OnListShown();
        m_IntroVO.Play(Owner);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (m_ChildMenu != null && widget.pData is AssignmentSkillTreeNode node)
            m_ChildMenu.CreateMenuItems(node, 1);
    }
}
