namespace ZVQMiniGames.Calendar;

/// <summary>Base class for the kinds of calendar items. An item fits into a place if both refer to the same asset.</summary>
public abstract class CalendarItemType : SettingsAsset;
