namespace DEZidaz;

/// <summary>Zone of the shared world with its own rules for joining.</summary>
public class SpecialZoneData
{
    public string? SpecialZone;
    public bool ReloadScene;
    public bool ForceJoin;
}
