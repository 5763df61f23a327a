namespace DEZidaz;

/// <summary>Memory requirement of a large screen.</summary>
public class UiMemoryData
{
    public UiType UiType;

    /// <summary>Free memory that the screen needs, in MB.</summary>
    public int MinMemory = 150;
}
