namespace ZVQMiniGames.Calendar;

[SceneRecord]
public class DaysInfo
{
    /// <summary>For those who edit the table.</summary>
    public string m_Name = "";
    public int m_Day;
    public LocaleString m_DisplayName = new("");

    public int pDay => m_Day;
    public LocaleString pDisplayName => m_DisplayName;
}
