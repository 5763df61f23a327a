namespace DEZidaz;

using DEZidaz.Content;

/// <summary>List of the lessons of a topic. A parent can tick as many as the child may still be assigned.</summary>
public class UILessonsMenu : UISelectableMenu
{
    /// <summary>Button that leads on to the ticked lessons, and shows their number.</summary>
    public UIWidget m_LessonAssignButton;
    public UINavigationStack m_UINavigationStack;
    public LocaleString m_MaxLimitReached = new("That's enough for now: a child can have up to five lessons to do.");
    public UISelectedLessonsMenu m_UISelectedLessonsMenu;
    public UIAssignmentMain m_UIAssignmentMain;

    /// <summary>Number of open assignments that the child has.</summary>
    private int mActiveAssignmentCount;

    private static HashSet<Skill> Ticked => AssignmentSkillTree.SelectedSkillsToAssign;

    private string Child => m_UIAssignmentMain.pSelectedUser?.UserID ?? "";

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        m_LessonAssignButton.pEventTarget = pEventReceiver;
    }

    public override void CreateMenuItems(AssignmentSkillTreeNode fromNode, int atDistance)
    {
        base.CreateMenuItems(fromNode, atDistance);
        var taught = (m_UIAssignmentMain.pUsersProductMap?.All() ?? [])
            .SelectMany(node => node.Skill ?? [])
            .Select(skill => skill.Standard)
            .ToHashSet();
        foreach (var item in pChildWidgets.OfType<UILessonWidget>())
        {
            var standard = (item.pData as AssignmentSkillTreeNode)?.pSkill?.Standard ?? "";
            var (isActive, isCompleted) = IsActiveAssignment(standard);
            var isTaught = taught.Contains(standard);
            item.SetComingSoonBannerVisibility(!isTaught);
            item.SetCheckmarkVisibility(isTaught && isActive);
            item.SetCompletionIconVisibility(isTaught && !isActive && isCompleted);
            item.pState = isTaught && !isActive ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        }
        mActiveAssignmentCount = AssignmentHandler.ActiveAssignmentsCount(Child);
    }

    /// <summary>Returns whether the child has an open assignment of the lesson, and whether it has completed one.</summary>
    public (bool IsActive, bool IsCompleted) IsActiveAssignment(string standard)
    {
        var given = AssignmentHandler.GetAssignments(Child, standard) ?? [];
        return (given.Exists(one => !one.pIsCompleted), given.Exists(one => one.pIsCompleted));
    }

    public void UpdateCounter()
    {
        m_LessonAssignButton.Owner.Active = Ticked.Count > 0;
        m_LessonAssignButton.pText = $"({Ticked.Count})";
    }

    /// <summary>Clears the ticks, whether the lessons have been assigned or not.</summary>
    public override void Close()
    {
        base.Close();
        Ticked.Clear();
        UpdateCounter();
    }

    /// <summary>Called when the message is closed. The second half of a double click mustn't tick a lesson below it.</summary>
    public void OnDBClose()
    {
        pState = WidgetState.INTERACTIVE;
        m_UIAssignmentSkillTree.OnListShown();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
            return;
        // Restores the ticks, since lessons of several topics can be assigned together.
        foreach (var item in pChildWidgets.OfType<UIToggleButton>())
            item.pChecked = (item.pData as AssignmentSkillTreeNode)?.pSkill is { } lesson && Ticked.Contains(lesson);
        UpdateCounter();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_LessonAssignButton)
        {
            m_UISelectedLessonsMenu.pVisible = true;
            m_UINavigationStack.pVisible = false;
            for (UISelectableMenu? list = this; list != null; list = list.pParentMenu)
                list.pVisible = false;
        }
        else if (widget is UILessonWidget item && (item.pData as AssignmentSkillTreeNode)?.pSkill is { } lesson)
        {
            Tick(item, lesson);
            UpdateCounter();
        }
    }

    private void Tick(UILessonWidget item, Skill lesson)
    {
        if (!item.pChecked)
        {
            Ticked.Remove(lesson);
            return;
        }
        if (
            m_UIAssignmentMain.pMaxAssignableLessonsCount is var most
            && (most == -1 || Ticked.Count + mActiveAssignmentCount < most)
        )
        {
            Ticked.Add(lesson);
            return;
        }
        item.pChecked = false;
        pState = WidgetState.NOT_INTERACTIVE;
        GameUtilities.Tell(this, m_MaxLimitReached.GetLocalizedString(), OnDBClose);
    }
}
