namespace DEZidaz.ParentCenter;

using System.Globalization;

/// <summary>Main menu of the parents' area: its tabs and the back button.</summary>
public class UIMainMenu : UIMenuBase
{
    private readonly TimerHandler mParentCenterUsageTimer = new();

    static UIMainMenu() => Stage.Resetting += () => IsLaunchedFromLogin = false;

    /// <summary>True if the area was opened from the login; the back button then leads there.</summary>
    public static bool IsLaunchedFromLogin { get; set; }

    protected override void Start()
    {
        base.Start();
        if (_Menu.pChildWidgets.FirstOrDefault() is UIToggleButton first)
            first.pChecked = true;
        mParentCenterUsageTimer.Start(reset: true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mParentCenterUsageTimer.Dispose();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != null && widget == _BackButton)
            Leave();
    }

    private void Leave()
    {
        AnalyticAgent.LogEvent(
            "ParentCenterInteraction",
            new Dictionary<string, object>
            {
                ["UsageDuration"] = mParentCenterUsageTimer.ElapsedTime.ToString(CultureInfo.InvariantCulture),
            }
        );
        ContentService.pCustomAuthenticationToken = null;
        if (IsLaunchedFromLogin)
        {
            IsLaunchedFromLogin = false;
            GameUtilities.LoadLoginLevel(false);
        }
        else
            GameUtilities.LoadMainMenu();
    }
}
