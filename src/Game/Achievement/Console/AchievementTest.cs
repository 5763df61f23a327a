namespace DEZidaz;

using System.Globalization;

/// <summary>Developer panel that reports achievement steps by hand. It survives scene changes.</summary>
public class AchievementTest : Component
{
    public UIWidget m_AchievementID;
    public UIWidget m_Count;

    protected override void Start()
    {
        base.Start();
        Owner.Keep();
    }

    /// <summary>Reports each step in a request of its own.</summary>
    public void SetAchievementOld()
    {
        if (!Read(m_Count, out var count) || !Read(m_AchievementID, out var task))
            return;
        for (var i = 0; i < count; i++)
            AchievementService.SetUserAchievementTask([new AchievementTask(task, points: 1)], null, task);
    }

    /// <summary>Reports all steps in a single request.</summary>
    public void SetAchievementNew()
    {
        if (!Read(m_Count, out var count) || !Read(m_AchievementID, out var task))
            return;
        Log.Error($"{task}");
        AchievementManager.SetAchievement(task, count);
    }

    /// <summary>Scrolls to the achievement's row if the achievements screen is open.</summary>
    public void ScrollToAchievement()
    {
        if (Read(m_AchievementID, out var group) && Stage.FindFirst<UIAchievementsZVQ>() is { } screen)
            screen.ScrollTo(group);
    }

    private static bool Read(UIWidget field, out int number) =>
        int.TryParse(field.pText, CultureInfo.InvariantCulture, out number);
}
