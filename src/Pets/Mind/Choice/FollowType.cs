namespace DEZidaz.AI;

public enum FollowType
{
    Navmesh,
    Distance,
}
