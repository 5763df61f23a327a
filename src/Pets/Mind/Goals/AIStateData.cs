namespace DEZidaz.AI;

/// <summary>A mood of an entity and its perception ranges in that mood, in meters.</summary>
[SceneRecord]
public class AIStateData
{
    public string _Name = "";
    public float _VisualRange;
    public float _AuditoryRange;
    public float _ReactionRange;
}
