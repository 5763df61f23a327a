namespace DEZidaz.ParentCenter;

using DEZidaz.Report;

/// <summary>Screen with the whole school year at a glance: how many lessons are completed, and how many games of each category.</summary>
public class UIGradeProgression : UIProgression
{
    // Internal name of a category, for which parents see another one.
    private const string OwnLook = "Avatar Creator";

    public UILessonCompletedGraph _LessonCompletedGraph;
    public UIBarGraph _BarGraph;

    /// <summary>Title with the child's name.</summary>
    public Text _Title;
    public LocaleString _TitleText = new("{0}: the whole year");
    public UIWidget _ProgressReport;
    public UIPackProgression _ProgressReportView;

    /// <summary>Template of the pie chart for a subject.</summary>
    public Template _PieGraphTemplate;

    /// <summary>List of the pie charts.</summary>
    public UIMenu _SubjectMenu;

    /// <summary>Colors for the categories of games, in order.</summary>
    public List<Color> _CategoryColorPalette;
    public LocaleString _CountText = new("{0} of {1}");
    public LocaleString _OwnLookText = new("Dress-up");

    private List<ProgressInfo> SubjectInfos = [];
    private int mTotalLessons;
    private int mLessonCompleted;
    private bool mIsReportCreated;

    public override void OnUserProductMapLoaded(UserProductMap? tree)
    {
        if (tree == null)
            return;
        Forget();
        mIsReportCreated = false;
        mTotalLessons = 0;
        mLessonCompleted = 0;
        foreach (var lesson in (tree.SubGroup ?? []).SelectMany(map => map.SubGroup ?? []))
        {
            mTotalLessons++;
            if (lesson.IsCompleted())
                mLessonCompleted++;
            foreach (var game in lesson.SubGroup ?? [])
            {
                CreateSubjectsMapping(game);
                CreateActivityTypeMapping(game);
            }
        }
        mInitialized = true;
        if (pVisibleInHierarchy)
            CreateReport();
    }

    public void Show()
    {
        pVisible = true;
        CreateReport();
    }

    public override void CreateReport()
    {
        base.CreateReport();
        if (!mInitialized)
        {
            ZVDebug.LogError("UserProductMap is not loaded");
            return;
        }
        if (mIsReportCreated)
            return;
        ShowName();
        CreateActivityTypeReport();
        CreateLessonCompletedReport();
        CreateSubjectWiseReport();
        mIsReportCreated = true;
    }

    public void CreateActivityTypeReport()
    {
        _BarGraph._Data =
        [
            .. mActivityLevelData.Select(
                (category, index) =>
                    Describe(
                        category.Key == OwnLook ? _OwnLookText.GetLocalizedString() : category.Key,
                        category.Value.Count(game => game.IsCompleted()),
                        category.Value.Count,
                        index < _CategoryColorPalette.Count ? _CategoryColorPalette[index] : GetRandomColor()
                    )
            ),
        ];
        _BarGraph.CreateGraph();
    }

    public void CreateSubjectWiseReport()
    {
        SubjectInfos =
        [
            .. mSubjectLevelData.Select(subject =>
                Describe(
                    subject.Key,
                    subject.Value.Count(game => game.IsCompleted()),
                    subject.Value.Count,
                    SubjectColors.Of(subject.Key)
                )
            ),
        ];
        CreateSubjectGraph();
    }

    public void CreateSubjectGraph()
    {
        _SubjectMenu.ClearChildren();
        foreach (var subject in SubjectInfos)
        {
            var pie = _PieGraphTemplate.Copy().Get<UIPieGraph>()!;
            _SubjectMenu.AddUI(pie);
            pie._Data = [subject];
            if (pie._Label != null)
                pie._Label.pText = subject._Title;
            pie.CreateGraph();
        }
    }

    public void CreateLessonCompletedReport() =>
        _LessonCompletedGraph.CreateGraph(
            Describe("Lessons", mLessonCompleted, mTotalLessons, _LessonCompletedGraph._ProgressBar._FillImage.Color)
        );

    /// <summary>Modal only while visible, since other tabs hide it as well. Another child may have been selected there.</summary>
    protected override void OnVisibleInHierarchyChanged(bool newVisibleInHierarchy)
    {
        base.OnVisibleInHierarchyChanged(newVisibleInHierarchy);
        if (newVisibleInHierarchy)
        {
            SetExclusive(Color.Clear);
            if (mInitialized)
                CreateReport();
        }
        else
            RemoveExclusive();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _ProgressReport)
            return;
        pVisible = false;
        _ProgressReportView.CreateReport();
    }

    private void ShowName()
    {
        var child = ParentCenterManager.pInstance!.pCurrentChildName;
        if (child.Length > 0)
            _Title.Content = string.Format(
                System.Globalization.CultureInfo.CurrentCulture,
                _TitleText.GetLocalizedString(),
                child
            );
    }

    private ProgressInfo Describe(string title, int value, int all, Color color) =>
        new()
        {
            _Title = title,
            _DescriptionText = new LocaleString(
                string.Format(
                    System.Globalization.CultureInfo.CurrentCulture,
                    _CountText.GetLocalizedString(),
                    value,
                    all
                )
            ),
            _MaxValue = all,
            _Value = value,
            _Color = color,
        };
}
