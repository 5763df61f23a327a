namespace DEZidaz.Content.Util;

/// <summary>Constants for a missing index or ID.</summary>
public static class Invalid
{
    public const int INDEX = -1;
    public const uint ID = 0xFFFFFFFF;
}
