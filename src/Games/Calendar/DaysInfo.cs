namespace ZVQMiniGames.Calendar;

/// <summary>Display name of one day of the week.</summary>
[SceneRecord]
public class DaysInfo
{
    /// <summary>Only a label for whoever edits the table.</summary>
    public string m_Name = "";
    public int m_Day;
    public LocaleString m_DisplayName = new("");

    public int pDay => m_Day;
    public LocaleString pDisplayName => m_DisplayName;
}
