namespace DEZidaz;

/// <summary>Type of a migration step for saved houses.</summary>
public enum VersionActionType
{
    AddRoom = 0,
    RemoveRoom = 1,
}
