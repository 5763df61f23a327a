namespace DEZidaz.Content.Util;

/// <summary>Marks of what isn't there.</summary>
public static class Invalid
{
    public const int INDEX = -1;
    public const uint ID = 0xFFFFFFFF;
}
