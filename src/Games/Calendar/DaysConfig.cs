namespace ZVQMiniGames.Calendar;

/// <summary>Display names of the days of the week.</summary>
public class DaysConfig : SettingsAsset
{
    public DaysInfo[] m_DaysInfo;

    /// <summary>Name of a day, of which 0 is Sunday. Empty for an unknown day.</summary>
    public string GetDisplayName(int day) =>
        Array.Find(m_DaysInfo, info => info.m_Day == day)?.m_DisplayName.GetLocalizedString() ?? "";
}
