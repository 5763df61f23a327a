namespace DEZidaz.Avatar;

/// <summary>Takes an avatar to a point by the walk surfaces of a room, in the place of its own movement.</summary>
public class AvatarNavMeshAgent : Component
{
    public Vector3 pTargetPos { get; set; }

    public SceneObject? pMessageObject { get; set; }
}
