namespace ZVQMiniGames.Calendar;

/// <summary>Kind of the calendar items that are stickers.</summary>
public class StickerType : CalendarItemType;
