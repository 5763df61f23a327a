namespace DEZidaz;

public enum VersionActionType
{
    AddRoom = 0,
    RemoveRoom = 1,
}
