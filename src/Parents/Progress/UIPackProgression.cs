/*
 * Turns a child's tree of lands, lessons and games into a row of subject tabs and a list of the
 * lessons of one subject. OnUserProductMapLoaded is the way in: it empties the base class's lists,
 * groups the lessons again for the chosen lands, rebuilds the tabs and, if the page is visible,
 * calls CreateReport. A click on the land buttons runs the same path with the tree kept in
 * mCurProductMap, while another tab only runs CreateReport. Another child only causes a request,
 * and the page changes when its tree arrives.
 */
namespace DEZidaz.ParentCenter;

/// <summary>Screen with a child's lessons, by subject: those of the current land, or of all lands that it has reached.</summary>
public class UIPackProgression : UIProgression
{
    private const string NoSubject = "-";

    /// <summary>Number of lessons that are filled at once; the others follow when they scroll into view.</summary>
    private const int FilledAtOnce = 6;

    public UIMenu _SubjectsMenu;
    public UIPackMenu _PackMenu;
    public UIWidget _ProgressTracker;
    public UIGradeProgression _ProgressTrackerView;
    public UIDropDown _ChildSelectedWidget;
    public UIToggleButton _BtnAll;
    public UIToggleButton _BtnCurrent;

    /// <summary>
    /// Key into mSubjectLessonMapping. It can be empty, which stands for games without a subject as
    /// well as for no lessons.
    /// </summary>
    private string mCurrentSubject = "";
    /// <summary>
    /// The child whose lessons are on the page, which can differ from the one chosen in the list
    /// while a request runs. It is what the list goes back to after a failure.
    /// </summary>
    private string? mShownChild;
    private UserProductMap? mCurProductMap;

    /// <summary>True to show only the land that the child is in.</summary>
    public bool pIsCurrentProgress
    {
        get;
        set
        {
            // Rebuilding the page throws away its tabs and rows, so it happens only on a real
            // change.
            if (field == value)
                return;
            field = value;
            if (mCurProductMap != null)
                OnUserProductMapLoaded(mCurProductMap);
        }
    } = true;

    private string? ChosenChild => _ChildSelectedWidget.pSelectedWidget.OrNull()?.pData as string;

    public void RefreshChildrenInfo()
    {
        ParentCenterManager.PopulateChildSelection(_ChildSelectedWidget);
        // Only fills a gap: once a child is shown, just the arrival of a tree may change this.
        mShownChild ??= ChosenChild;
    }

    public override void OnUserProductMapLoaded(UserProductMap? tree)
    {
        if (tree?.SubGroup is not { Count: > 0 })
        {
            OnProductMapLoadFail();
            return;
        }
        // Each child's page opens with its current land, or with all lands if that is a new one where it has done nothing yet.
        if (tree != mCurProductMap)
        {
            // Without a tree, the setter of pIsCurrentProgress below only stores its value.
            // Otherwise it would call this method again with the previous child's tree.
            mCurProductMap = null;
            var land = ParentCenterManager.GetCurrentMap(tree)!;
            // The first land counts as current even without results. A child that has just entered
            // its second land, with no details on any node there, gets all lands instead of a page
            // of empty marks.
            pIsCurrentProgress = land == tree.SubGroup[0] || land.All().Any(node => node.UserGameDetails != null);
            (pIsCurrentProgress ? _BtnCurrent : _BtnAll).pChecked = true;
        }
        // The mappings only ever grow, so without this the lessons of the previous child or choice
        // would stay among the new ones.
        Forget();
        mCurProductMap = tree;
        mShownChild = ParentCenterManager.pInstance is { } manager ? manager.pCurrentSelectedChild : ChosenChild;
        if (!pIsCurrentProgress)
            DoCompletedProductMapMapping(ParentCenterManager.GetPastMap(tree));
        else if (ParentCenterManager.GetCurrentMap(tree) is { } map)
            DoProductMapMapping(map);
        CreateSubjectNavigation();
        mInitialized = true;
        // A hidden page isn't filled now, as CreateReport would make it visible. OnVisibleChanged
        // does it later, because mInitialized is set.
        if (pVisibleInHierarchy)
            CreateReport();
    }

    public void DoProductMapMapping(UserProductMap map)
    {
        foreach (var lesson in map.SubGroup ?? [])
        {
            foreach (var game in lesson.SubGroup ?? [])
            {
                CreateSubjectsMapping(game);
                CreateSubjectLessonMapping(game, lesson);
            }
        }
    }

    public void DoCompletedProductMapMapping(List<UserProductMap> maps) => maps.ForEach(DoProductMapMapping);

    /// <summary>Creates a tab for each subject; the selected one stays selected.</summary>
    public void CreateSubjectNavigation()
    {
        _SubjectsMenu.ClearChildren();
        // A subject may be missing from the new tree. Then the first one is taken, or an empty
        // name if there are no lessons, for which CreateReport leaves the list empty.
        if (!mSubjectLessonMapping.ContainsKey(mCurrentSubject))
            mCurrentSubject = mSubjectLessonMapping.Keys.FirstOrDefault("");
        foreach (var subject in mSubjectLessonMapping.Keys)
        {
            // The tab is added under the subject itself, not its text, since OnSelected uses the
            // widget's name as the key.
            var tab = (UIToggleButton)_SubjectsMenu.AddWidget(subject);
            tab.pText = subject.Length > 0 ? subject : NoSubject;
            tab.pTextColor = SubjectColors.Of(subject);
            tab.pChecked = subject == mCurrentSubject;
        }
    }

    public override void CreateReport()
    {
        base.CreateReport();
        _PackMenu.ClearChildren();
        if (!mSubjectLessonMapping.TryGetValue(mCurrentSubject, out var lessons))
            return;
        for (var i = 0; i < lessons.Count; i++)
        {
            var item = (UILessonWidget)_PackMenu.AddWidget(lessons[i].Name ?? "");
            item.pText = lessons[i].Name ?? "";
            item.pTextColor = SubjectColors.Of(mCurrentSubject);
            // Must be set before MakeRoom and ShowData, which count and list the games in it. With
            // the default sizes, a lesson of three games becomes 70 + 3 * 48 = 214 high.
            item.pData = lessons[i];
            item.MakeRoom();
            // Of eight lessons, those at 0 to 5 are filled here and the last two by
            // UIPackMenu.LoadWidget. A lesson is filled only once, so it doesn't matter if both
            // reach it.
            if (i < FilledAtOnce)
                item.ShowData();
        }
    }

    /// <summary>Called when a child's progress couldn't be loaded: selects the previous child, which the page still shows.</summary>
    public void OnProductMapLoadFail() =>
        _ChildSelectedWidget.pSelectedWidget = _ChildSelectedWidget._Menu.pChildWidgets.Find(entry =>
            entry.pData as string == mShownChild
        );

    protected override void OnInitialize()
    {
        base.OnInitialize();
        RefreshChildrenInfo();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
            return;
        RefreshChildrenInfo();
        // New data may have arrived while the page was hidden.
        if (mInitialized)
            CreateReport();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnAll || widget == _BtnCurrent)
            pIsCurrentProgress = widget == _BtnCurrent;
        if (widget != _ProgressTracker)
            return;
        AnalyticAgent.LogApplicationEvent(EngineApplicationEvent.PROGRESSION_TRACKER_ENTER, "", null);
        _ProgressTrackerView.Show();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null || !mInitialized)
            return;
        if (fromUI == _SubjectsMenu && widget.Name != mCurrentSubject)
        {
            mCurrentSubject = widget.Name;
            CreateReport();
        }
        else if (
            fromUI == _ChildSelectedWidget
            && ChosenChild is { } child
            && child != mShownChild
            && ParentCenterManager.pInstance is { } manager
        )
        {
            // mShownChild stays as it is until the tree arrives, so that a failed request can
            // restore the selection.
            manager.GetChildUserProductMap(child);
        }
    }
}
