namespace ZVQMiniGames.Calendar;

/// <summary>Templates of calendar items, one for each kind.</summary>
public class CalendarItemsData : SettingsAsset
{
    public ItemViewProperties[] m_ItemViewProperties;

    public ItemViewProperties[] pItemViewProperties => m_ItemViewProperties;

    /// <summary>Creates an item, or returns null if its kind is unknown.</summary>
    public CalendarItem? GetCalendarItem(CalendarItemType type) =>
        Array.Find(m_ItemViewProperties, view => view.m_Type == type)?.m_CalendarItem.Duplicate() as CalendarItem;
}
