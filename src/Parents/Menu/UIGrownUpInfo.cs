namespace DEZidaz.ParentCenter;

/// <summary>Screen that tells a grown-up, before a child's first steps, what comes next. The child can begin now or later.</summary>
public class UIGrownUpInfo : UI
{
    private const string NamePlace = "[CHILD_NAME]";
    private const string FirstMap = "ShowFirstMap";

    public UIWidget m_BtnLetsGo;
    public UIWidget m_BtnLater;

    /// <summary>Steps of the introduction that are skipped by "later".</summary>
    public List<string> m_FUEStepsToSkip = ["PlayNameMatch", "PlayNameTrace", "CustomizeYourAvatar", "PlayQuizPuzzle"];

    /// <summary>Widgets whose text contains the child's name.</summary>
    public List<UIWidget> m_Widgets;

    protected override void Start()
    {
        base.Start();
        foreach (var widget in m_Widgets)
            widget.pText = Utilities.ReplaceText(widget.pText, NamePlace, LoginManager.GetCurrentActiveChildName());
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            Note("opened");
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnLetsGo)
        {
            pVisible = false;
            FUEManager.OnStepComplete();
            Note("Go");
        }
        else if (widget == m_BtnLater)
        {
            pVisible = false;
            if (FUEManager.pInstance != null)
                SkipSteps(FUEManager.pInstance._FUESteps);
            FUEManager.OnStepComplete();
            Note("Later");
        }
    }

    private void SkipSteps(List<FUEManager.FUEStep> steps)
    {
        steps.RemoveAll(step => m_FUEStepsToSkip.Contains(step._Id));
        if (steps.Find(step => step._Id == FirstMap) is { } map)
            map.pSkip = true;
    }

    private static void Note(string status) =>
        AnalyticAgent.LogEvent("SCREEN_GROWN_UP", new Dictionary<string, object> { ["Status"] = status });
}
