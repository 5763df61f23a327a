namespace ZVQMiniGames.Calendar;

public class DayType : CalendarItemType;
