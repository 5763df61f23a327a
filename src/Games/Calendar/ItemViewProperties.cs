namespace ZVQMiniGames.Calendar;

/// <summary>Template for one kind of calendar item.</summary>
[SceneRecord]
public class ItemViewProperties
{
    public CalendarItemType m_Type;
    public CalendarItem m_CalendarItem;

    public CalendarItemType pType => m_Type;
    public CalendarItem pCalendarItem => m_CalendarItem;
}
