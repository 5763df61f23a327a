namespace ZVQMiniGames.Calendar;

public class StickerType : CalendarItemType;
