namespace ZVQMiniGames.Calendar;

/// <summary>Kind of the calendar items that are names of days.</summary>
public class DayType : CalendarItemType;
