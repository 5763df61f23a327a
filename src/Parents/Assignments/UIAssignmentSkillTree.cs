namespace DEZidaz;

using System.Collections;

/// <summary>Screen on which a parent chooses lessons for a child, starting from the subjects. Opens when it is activated.</summary>
public class UIAssignmentSkillTree : UI
{
    /// <summary>Time for which a new list ignores clicks, in seconds, so that the second half of a double click selects nothing.</summary>
    private const float DoubleClick = .5f;

    public UISelectableMenu m_UISubjectMenu;
    public UISelectedLessonsMenu m_SelectedLessonsMenu;
    public UIAssignmentMain m_UIAssignmentMain;
    public UINavigationStack m_UINavigationStack;
    public LocaleString m_AssignmentCloseWarning = new("Leave without assigning the lessons?");
    public LocaleString m_NoLessonsText = new("The lessons couldn't be loaded. Please try again in a moment.");

    public bool pIsSelectedLessonsMenuActive => m_SelectedLessonsMenu.Owner.Active && m_SelectedLessonsMenu.pVisible;

    public void OnAssignmentDataLoaded(AssignmentSkillTreeNode root)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (this == null || !Owner.Active)
            return;
        if (root.pChildren.Count == 0)
        {
            Close();
            GameUtilities.Tell(m_NoLessonsText.GetLocalizedString());
            return;
        }
        pVisible = m_UINavigationStack.pVisible = true;
        m_UIAssignmentMain.pVisible = false;
        m_UISubjectMenu.CreateMenuItems(root, 1);
    }

    /// <summary>Called when a list is shown or enabled again.</summary>
    public void OnListShown() => StartRoutine(AwaitSecondClick());

    /// <summary>Called when the lessons have been assigned.</summary>
    public void OnLessonsGiven() => StartRoutine(AwaitSecondClick(Close));

    /// <summary>Shows a list. If it has only one entry, that is selected automatically.</summary>
    public void OnMenuItemsCreated(UISelectableMenu menu)
    {
        menu.pVisible = true;
        if (menu.pParentMenu != null)
            menu.pParentMenu.pVisible = false;
        m_UINavigationStack.Push(menu);
        if (
            menu.pChildWidgets.Count == 1
            && menu.pChildWidgets[0].pData is AssignmentSkillTreeNode only
            && menu.pChildMenu != null
        )
            menu.pChildMenu.CreateMenuItems(only, 1);
    }

    public void Close()
    {
        BeginAnew();
        m_UIAssignmentMain.pVisible = true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UICursorManager.ShowExclusiveLoadingGear(true);
        SetExclusive(new Color(0, 0, 0, 0));
        AssignmentSkillTree.pInstance.Init(OnAssignmentDataLoaded, m_UIAssignmentMain.pSelectedUser?.UserID);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // When the parent comes back from another page, the child's assignments are shown.
        if (Owner.Active)
            BeginAnew();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _BackButton)
            return;
        if (pIsSelectedLessonsMenuActive)
            GameUtilities.Ask(this, m_AssignmentCloseWarning.GetLocalizedString(), Close);
        else
            Close();
    }

    // Coroutine: ignores clicks for a moment, in case of a double click.
    private IEnumerator AwaitSecondClick(Action? then = null)
    {
        pState = WidgetState.NOT_INTERACTIVE;
        yield return Wait.Seconds(DoubleClick);
        pState = WidgetState.INTERACTIVE;
        then?.Invoke();
    }

    private void BeginAnew()
    {
        RemoveExclusive();
        pVisible = false;
        m_UISubjectMenu.Close();
        m_SelectedLessonsMenu.pVisible = false;
        m_UINavigationStack.Close();
        Owner.Active = false;
    }
}
