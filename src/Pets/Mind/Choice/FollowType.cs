namespace DEZidaz.AI;

/// <summary>How a pet judges that it has fallen behind.</summary>
public enum FollowType
{
    Navmesh,
    Distance,
}
