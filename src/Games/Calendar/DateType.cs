namespace ZVQMiniGames.Calendar;

/// <summary>Kind of the calendar items that are dates.</summary>
public class DateType : CalendarItemType;
