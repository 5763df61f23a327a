/*
 * Shows the lessons held in the shared set AssignmentSkillTree.SelectedSkillsToAssign and sends
 * them off as assignments for the selected child. The list is rebuilt whenever it becomes visible,
 * so it follows the ticks made in the lesson lists. A click on the assign button starts the
 * request, and OnAssignmentCreated receives the answer. Success hands over to
 * UIAssignmentSkillTree, which closes the screen after a short pause.
 */
namespace DEZidaz;

/// <summary>List of the ticked lessons, for a last look before they are assigned.</summary>
public class UISelectedLessonsMenu : UIMenu
{
    public UIWidget m_LessonAssignToUser;
    public UIWidget m_LessonAssignButton;
    public UIAssignmentSkillTree m_UIAssignmentSkillTree;
    public UIAssignmentMain m_UIAssignmentMain;
    public LocaleString m_LessonAssignToUserText = new("For {User}:");
    public LocaleString m_FailedText = new("The lessons couldn't be assigned. Please try again in a moment.");

    public override void Initialize(UI? parentUI)
    {
        base.Initialize(parentUI);
        m_LessonAssignButton.pEventTarget = pEventReceiver;
    }

    public void CreatMenuItems()
    {
        ClearChildren();
        foreach (var lesson in AssignmentSkillTree.SelectedSkillsToAssign)
            AddWidget(lesson.Name ?? "").pText = lesson.Name ?? "";
    }

    /// <summary>Called with the server's answer, or null if there was none. After a failure the lessons stay ticked.</summary>
    public void OnAssignmentCreated(BulkAssignmentResponse? answer)
    {
        UICursorManager.ShowExclusiveLoadingGear(false);
        // The answer may arrive after the screen has been destroyed, so nothing below may run
        // then.
        if (this == null)
            return;
        if (answer is not { Success: true })
        {
            ZVDebug.LogError("The lessons could not be given");
            GameUtilities.Tell(m_FailedText.GetLocalizedString());
            return;
        }
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.ASSIGN_LESSON, "", null);
        m_UIAssignmentSkillTree.OnLessonsGiven();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        // Set before the early return, so that both widgets are hidden together with the list.
        m_LessonAssignToUser.pVisible = m_LessonAssignButton.pVisible = newVisible;
        if (!newVisible)
            return;
        m_UIAssignmentSkillTree.OnListShown();
        m_LessonAssignToUser.pText = m_LessonAssignToUserText
            .GetLocalizedString()
            .Replace("{User}", m_UIAssignmentMain.pChildName, StringComparison.Ordinal);
        CreatMenuItems();
    }

    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        // Hiding a parent hides the list for good; showing it again has to go through
        // OnVisibleChanged, which rebuilds the entries.
        if (!newVisibleInHierarchy)
            pVisible = false;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != m_LessonAssignButton)
            return;
        // Stays up until OnAssignmentCreated removes it, whatever the answer is.
        UICursorManager.ShowExclusiveLoadingGear(true);
        AssignmentHandler.CreateAssignment(
            m_UIAssignmentMain.pSelectedUser?.UserID ?? "",
            [.. AssignmentSkillTree.SelectedSkillsToAssign.Select(lesson => lesson.Standard!)],
            OnAssignmentCreated
        );
    }
}
