namespace ZVQMiniGames.Calendar;

/// <summary>How the days of the week are written.</summary>
public class DaysConfig : SettingsAsset
{
    public DaysInfo[] m_DaysInfo;

    /// <summary>Sunday is 0; empty for an unknown day.</summary>
    public string GetDisplayName(int day) =>
        Array.Find(m_DaysInfo, info => info.m_Day == day)?.m_DisplayName.GetLocalizedString() ?? "";
}
