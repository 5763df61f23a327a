namespace DEZidaz;

/// <summary>A zone of the shared world that is joined in its own way.</summary>
public class SpecialZoneData
{
    public string? SpecialZone;
    public bool ReloadScene;
    public bool ForceJoin;
}
