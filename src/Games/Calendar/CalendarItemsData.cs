namespace ZVQMiniGames.Calendar;

/// <summary>How things of each kind look.</summary>
public class CalendarItemsData : SettingsAsset
{
    public ItemViewProperties[] m_ItemViewProperties;

    public ItemViewProperties[] pItemViewProperties => m_ItemViewProperties;

    /// <summary>A new one; null for an unknown kind.</summary>
    public CalendarItem? GetCalendarItem(CalendarItemType type) =>
        Array.Find(m_ItemViewProperties, view => view.m_Type == type)?.m_CalendarItem.Duplicate() as CalendarItem;
}
