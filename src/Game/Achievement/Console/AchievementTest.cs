namespace DEZidaz;

using System.Globalization;

/// <summary>The panel with which developers push tasks on by hand. It stays from scene to scene.</summary>
public class AchievementTest : Component
{
    public UIWidget m_AchievementID;
    public UIWidget m_Count;

    protected override void Start()
    {
        base.Start();
        Owner.Keep();
    }

    /// <summary>Step by step, each with a report of its own.</summary>
    public void SetAchievementOld()
    {
        if (!Read(m_Count, out var count) || !Read(m_AchievementID, out var task))
            return;
        for (var i = 0; i < count; i++)
            AchievementService.SetUserAchievementTask([new AchievementTask(task, points: 1)], null, task);
    }

    /// <summary>All steps in one report.</summary>
    public void SetAchievementNew()
    {
        if (!Read(m_Count, out var count) || !Read(m_AchievementID, out var task))
            return;
        Log.Error($"{task}");
        AchievementManager.SetAchievement(task, count);
    }

    /// <summary>Shows the achievement's row, if their screen is open.</summary>
    public void ScrollToAchievement()
    {
        if (Read(m_AchievementID, out var group) && Stage.FindFirst<UIAchievementsZVQ>() is { } screen)
            screen.ScrollTo(group);
    }

    private static bool Read(UIWidget field, out int number) =>
        int.TryParse(field.pText, CultureInfo.InvariantCulture, out number);
}
