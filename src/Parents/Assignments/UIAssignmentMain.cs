/*
 * Lets a parent assign lessons to a child, follow their state and withdraw those not yet begun.
 * Showing the screen loads the skill tree and then the child selection, whose choice reaches
 * Choose through OnSelected. Choose starts two independent requests, for the child's lessons and
 * for its assignments, which end in OnUserProductMapLoaded and Take. Each sets its own flag, and
 * UpdateScreen unlocks the screen only when both are set. Ticked lessons collect in
 * mAssignmentsToRemove until RemoveAssignment sends them off and TakeRemoved brings the menu up to
 * date. Late answers are recognized by comparing their child with ChildID.
 */
namespace DEZidaz;

using DEZidaz.Content;
using DEZidaz.ParentCenter;

/// <summary>Screen on which parents assign lessons to a child and withdraw them. Recently completed lessons come first.</summary>
public class UIAssignmentMain : UI
{
    private const int Warned = 10;
    /// <summary>
    /// Placeholder that Say replaces with the child's name. The texts must contain it in exactly
    /// this spelling.
    /// </summary>
    private const string NamePlace = "{User}";

    public UIChildSelection m_UIChildSelection;
    public UIAssignmentSkillTree m_UIAssignmentSkillTree;
    public UIMenu m_AssignmentsMenu;
    public UIWidget m_AssignLessonsButton;
    public UIWidget m_RemoveAssignmentButton;
    public UIWidget m_TutorialNotYetCompleted;
    public UIWidget m_LessonAssignInstruction;

    /// <summary>Explains why no more lessons can be assigned at the moment.</summary>
    public UIWidget m_EnoughLessons;

    /// <summary>Number of lessons of the first land that a child must complete before it can be assigned others.</summary>
    public int m_MaxDotCompletionToEnableAssignment = 4;

    /// <summary>Greatest number of open assignments, or -1 for no limit.</summary>
    public int m_MaxAssignableLessonsCount = 5;
    public LocaleString m_AssignmentRemoveWarning = new("Remove these lessons?");
    /// <summary>
    /// The word "four" repeats the default of m_MaxDotCompletionToEnableAssignment, so the two have
    /// to be changed together.
    /// </summary>
    public LocaleString m_TutorialNotYetCompletedText = new(
        "{User} is just getting started. You can assign lessons once four lessons in the first land are done."
    );
    public LocaleString m_LessonAssignInstructionText = new(
        "You haven't assigned {User} any lessons yet. Why not choose one for tomorrow?"
    );
    public LocaleString m_EnoughLessonsText = new(
        "{User} has enough to do. Once a lesson is done or removed, you can choose another."
    );
    public LocaleString m_UnknownText = new(
        "The lessons you've assigned couldn't be loaded. Please try again in a moment."
    );
    public LocaleString m_RemovalFailedText = new(
        "Not all the lessons could be removed. Please try again in a moment."
    );
    /// <summary>
    /// Unless this is set, a guest's screen loads neither the skill tree nor the child selection.
    /// </summary>
    public bool m_EnableAssignmentForGuest;

    /// <summary>
    /// Ticked buttons by the ID of their assignment. The remove button is visible only while there
    /// are entries.
    /// </summary>
    private readonly OrderedDictionary<string, UIAssignmentButton> mAssignmentsToRemove = [];
    /// <summary>
    /// Set by Take even if the list is outdated, so that the screen still opens. IsUnknown then
    /// keeps assigning disabled.
    /// </summary>
    private bool mIsUserAssignmentsDataReady;
    /// <summary>
    /// Kept apart from pUsersProductMap because a failed request also counts as an answer but
    /// leaves the map null.
    /// </summary>
    private bool mHasMapAnswered;

    public UserLoginInfo? pSelectedUser { get; private set; }

    public int pMaxAssignableLessonsCount => m_MaxAssignableLessonsCount;

    /// <summary>Lessons of the selected child.</summary>
    public UserProductMap? pUsersProductMap { get; private set; }

    /// <summary>Name of the selected child, as its parent entered it.</summary>
    public string pChildName =>
        (LoginManager.pLoginAsGuest ? LoginManager.GetUserName() : pSelectedUser?.UserName) ?? "";

    private string ChildID => pSelectedUser?.UserID ?? "";

    private bool IsGuestLockedOut => LoginManager.pLoginAsGuest && !m_EnableAssignmentForGuest;

    /// <summary>
    /// Only the first group counts. With the default of 4, three completed lessons aren't enough
    /// and four are; a smaller group suffices once it is completed. Without a map or groups the
    /// result is false.
    /// </summary>
    private bool IsAssigningEnabled =>
        pUsersProductMap?.SubGroup is [var first, ..]
        && (first.IsCompleted() || first.GetNumSubProductCompleted() >= m_MaxDotCompletionToEnableAssignment);

    /// <summary>
    /// With a limit of 5, four active assignments leave room and five don't. Any negative limit
    /// means there is always room.
    /// </summary>
    private bool HasRoom =>
        m_MaxAssignableLessonsCount < 0
        || AssignmentHandler.ActiveAssignmentsCount(ChildID) < m_MaxAssignableLessonsCount;

    /// <summary>True if the child's assignments haven't been loaded or may be outdated.</summary>
    private bool IsUnknown => AssignmentHandler.GetUserAssignmentsInfo(ChildID) is not { pIsDirty: false };

    /// <summary>Called when the parent has confirmed that lessons are to be withdrawn.</summary>
    public void RemoveAssignment()
    {
        UICursorManager.ShowExclusiveLoadingGear(true);
        pState = WidgetState.NOT_INTERACTIVE;
        // Remembered because the answer may arrive after another child has been selected, whose
        // ticks and state must not be touched.
        var child = ChildID;
        AssignmentHandler.RemoveAssignments(child, [.. mAssignmentsToRemove.Keys], _ =>
        {
            UICursorManager.ShowExclusiveLoadingGear(false);
            if (this == null || child != ChildID)
                return;
            TakeRemoved();
        });
    }

    /// <summary>Called with the child's lessons, or null if they couldn't be loaded.</summary>
    public virtual void OnUserProductMapLoaded(UserProductMap? productMap)
    {
        // An answer is used only if the manager's current child is the one selected here. Without
        // a selection or a manager there is nothing to compare, and it is accepted.
        if (
            pSelectedUser != null
            && ParentCenterManager.pInstance is { } manager
            && manager.pCurrentSelectedChild != ChildID
        )
        {
            // The other pages still show the previous child.
            if (productMap == null)
                m_UIChildSelection.Show("");
            return;
        }
        // Null is stored as well. The screen then opens, but IsAssigningEnabled is false and the
        // assign button stays disabled.
        pUsersProductMap = productMap;
        mHasMapAnswered = true;
        UpdateScreen();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // Subscribes before the screen becomes visible, because showing it leads to the request
        // that is answered through this event.
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded += OnUserProductMapLoaded;
        pVisible = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded -= OnUserProductMapLoaded;
        pVisible = false;
        mAssignmentsToRemove.Clear();
        // With no child selected, Take drops answers that are still on their way, and the next
        // Choose loads everything again.
        pSelectedUser = null;
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        m_TutorialNotYetCompleted.pVisible = m_LessonAssignInstruction.pVisible = m_EnoughLessons.pVisible = false;
        if (!newVisible || IsGuestLockedOut)
            return;
        UICursorManager.ShowExclusiveLoadingGear(true);
        // The screen may have been closed while the tree was loading, so the callback checks that
        // before it shows the children.
        AssignmentSkillTree.pInstance.Init(_ =>
        {
            UICursorManager.ShowExclusiveLoadingGear(false);
            if (this != null && pVisible)
                m_UIChildSelection.Show(pSelectedUser?.UserName ?? "");
        });
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        if (fromUI == m_UIChildSelection && widget.pData is UserLoginInfo child)
            Choose(child);
        else if (fromUI == m_AssignmentsMenu && widget is UIAssignmentButton { pData: UserAssignment assignment } item)
            Tick(item, assignment);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_AssignLessonsButton)
        {
            m_UIAssignmentSkillTree.Owner.Active = true;
            m_AssignmentsMenu.pSelectedWidget = null;
            ForgetTicks();
        }
        else if (widget == m_RemoveAssignmentButton)
        {
            GameUtilities.Ask(this, m_AssignmentRemoveWarning.GetLocalizedString(), RemoveAssignment);
        }
    }

    private void Choose(UserLoginInfo child)
    {
        // The same child with both answers present and an up-to-date list needs no request. Only
        // buttons and hints are refreshed; the menu keeps its rows.
        if (
            pSelectedUser?.UserID == child.UserID
            && mHasMapAnswered
            && AssignmentHandler.GetUserAssignmentsInfo(ChildID) is { pIsDirty: false }
        )
        {
            UpdateScreen();
            return;
        }
        // Everything from the previous child is reset before the requests start, so that
        // UpdateScreen can't combine its data with the new child's.
        pSelectedUser = child;
        mIsUserAssignmentsDataReady = false;
        pUsersProductMap = null;
        mHasMapAnswered = false;
        mAssignmentsToRemove.Clear();
        m_RemoveAssignmentButton.pVisible = m_AssignmentsMenu.pVisible = false;
        pState = WidgetState.DISABLED;
        if (ParentCenterManager.pInstance is { } manager)
            manager.GetChildUserProductMap(ChildID);
        // Stays on until UpdateScreen has both answers, whichever comes first.
        UICursorManager.ShowExclusiveLoadingGear(true);
        // The names of the lessons depend on the child's school year.
        AssignmentSkillTree.pInstance.Init(_ => AssignmentHandler.GetAssignments(child.UserID!, info =>
                {
                    // Without its assignments, the child's recently completed lessons can't be shown, so they stay marked as new.
                    if (info.pIsDirty)
                        Take(info, null);
                    else
                        info.pRecentCompletedAssignments.GetIDs(recent => Take(info, recent));
                }), child.UserID);
    }

    /// <summary>
    /// A null "recent" means that the list is outdated; an empty one means that nothing was
    /// completed lately.
    /// </summary>
    private void Take(UserAssignmentsInfo info, string[]? recent)
    {
        // Another child may have been selected in the meantime.
        if (this == null || info.pUserID != ChildID)
            return;
        Fill(info, recent ?? []);
        // An outdated list may lack a lesson that has just been assigned.
        if (info.pIsDirty && info.pAssignments.Count > 0)
            GameUtilities.Tell(m_UnknownText.GetLocalizedString());
        // Cleared only after Fill has put them on top. The next time they are sorted among the
        // other completed lessons.
        if (recent != null)
            info.pRecentCompletedAssignments.ClearAndSave();
        mIsUserAssignmentsDataReady = true;
        UpdateScreen();
    }

    private void Fill(UserAssignmentsInfo info, string[] recent)
    {
        m_AssignmentsMenu.ClearChildren();
        // IDs that have no matching assignment are skipped.
        var news = recent.Select(id => info.pAssignments.GetValueOrDefault(id)).OfType<UserAssignment>().ToList();
        var others = info.pAssignments.Values.Except(news).ToList();
        // Recently completed lessons come first, then open ones, then the other completed ones,
        // latest first. With C just completed, A open, and B completed after D, the order is C, A,
        // B, D.
        foreach (
            var assignment in (IEnumerable<UserAssignment>)
                [
                    .. news,
                    .. others.Where(one => !one.pIsCompleted),
                    .. others.Where(one => one.pIsCompleted).OrderByDescending(one => one.CompletedDate),
                ]
        )
        {
            // The cast requires that the menu creates its entries as UIAssignmentButton.
            var item = (UIAssignmentButton)m_AssignmentsMenu.AddWidget(assignment.pName);
            item.pText = assignment.pName;
            item.pData = assignment;
            item.SetColor(assignment.pIsInprogress, assignment.pIsCompleted);
        }
    }

    private void UpdateScreen()
    {
        if (!mIsUserAssignmentsDataReady || !mHasMapAnswered)
            return;
        UICursorManager.ShowExclusiveLoadingGear(false);
        pState = WidgetState.INTERACTIVE;
        m_AssignmentsMenu.pVisible = true;
        // An outdated list blocks assigning too, since the number of active assignments can't be
        // relied on then.
        m_AssignLessonsButton.pState =
            HasRoom && IsAssigningEnabled && !IsUnknown ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        ShowInstructions();
    }

    private void ShowInstructions()
    {
        var hasNone = AssignmentHandler.GetUserAssignmentsInfo(ChildID) is not { pAssignments.Count: > 0 };
        // A missing map says nothing about the child's progress, so this hint needs a loaded one.
        Say(
            m_TutorialNotYetCompleted,
            m_TutorialNotYetCompletedText,
            pUsersProductMap != null && !IsAssigningEnabled && !IsUnknown
        );
        Say(m_EnoughLessons, m_EnoughLessonsText, !HasRoom && !IsUnknown);
        // One label serves two cases: the list couldn't be loaded, or it is known to be empty and
        // lessons may be assigned. If an outdated list has entries, Take shows a message instead.
        Say(
            m_LessonAssignInstruction,
            IsUnknown ? m_UnknownText : m_LessonAssignInstructionText,
            hasNone && (IsUnknown || IsAssigningEnabled)
        );
    }

    private void Say(UIWidget label, LocaleString text, bool isShown)
    {
        label.pVisible = isShown;
        if (isShown)
            label.pText = text.GetLocalizedString().Replace(NamePlace, pChildName, StringComparison.Ordinal);
    }

    private void Tick(UIAssignmentButton item, UserAssignment assignment)
    {
        // Lessons that have been started or completed can't be withdrawn.
        if (assignment.pIsInprogress || assignment.pIsCompleted)
            return;
        if (item.pChecked)
            mAssignmentsToRemove[assignment.Id!] = item;
        else
            mAssignmentsToRemove.Remove(assignment.Id!);
        m_RemoveAssignmentButton.pVisible = mAssignmentsToRemove.Count > 0;
    }

    private void TakeRemoved()
    {
        var known = AssignmentHandler.GetUserAssignmentsInfo(ChildID)?.pAssignments;
        // The handler's list decides what was removed, not the callback's argument. If A and B
        // were ticked and B is still listed, A's row disappears, while B stays and the parent is
        // told.
        var stay = mAssignmentsToRemove.Keys.Where(id => known?.ContainsKey(id) == true).ToList();
        foreach (var (id, item) in mAssignmentsToRemove)
        {
            if (!stay.Contains(id))
                m_AssignmentsMenu.RemoveWidget(item, destroy: true);
            else
                ZVDebug.LogWarning($"Assignment with id: {id} couldn't remove. Please try again later", Warned);
        }
        if (stay.Count > 0)
            GameUtilities.Tell(m_RemovalFailedText.GetLocalizedString());
        ForgetTicks();
        // Unlocks the screen that RemoveAssignment locked and checks again whether there is room
        // for new lessons.
        UpdateScreen();
    }

    private void ForgetTicks()
    {
        // After a removal the dictionary still holds buttons that have been destroyed, hence the
        // null check.
        foreach (var item in mAssignmentsToRemove.Values)
            if (item != null)
                item.pChecked = false;
        mAssignmentsToRemove.Clear();
        m_RemoveAssignmentButton.pVisible = false;
    }
}
