namespace ZVQMiniGames.Calendar;

/// <summary>Tells what fits where: two things are of a kind if they have the same asset.</summary>
public abstract class CalendarItemType : SettingsAsset;
