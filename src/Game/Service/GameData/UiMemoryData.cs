namespace DEZidaz;

public class UiMemoryData
{
    public UiType UiType;

    /// <summary>MB that must be free.</summary>
    public int MinMemory = 150;
}
