namespace ZVQMiniGames.Calendar;

public class DateType : CalendarItemType;
