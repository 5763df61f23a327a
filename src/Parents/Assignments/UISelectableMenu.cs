namespace DEZidaz;

/// <summary>List for one level of the skill tree. Selecting an entry fills the list of the next level.</summary>
public class UISelectableMenu : UIMenu
{
    public UIAssignmentSkillTree m_UIAssignmentSkillTree;

    /// <summary>List of the previous level; null for the first one.</summary>
    public UISelectableMenu? m_ParentMenu;

    /// <summary>List of the next level; null for the last one.</summary>
    public UISelectableMenu? m_ChildMenu;
    public AudioSequencer m_IntroVO;
    public MenuType m_MenuType;

    /// <summary>Name of the level in the breadcrumb trail.</summary>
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

    /// <summary>Closes this list and those of all levels below it.</summary>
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
