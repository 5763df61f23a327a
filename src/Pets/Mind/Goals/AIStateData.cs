namespace DEZidaz.AI;

/// <summary>A mood, and how far somebody in it sees, hears and minds what happens.</summary>
[SceneRecord]
public class AIStateData
{
    public string _Name = "";
    public float _VisualRange;
    public float _AuditoryRange;
    public float _ReactionRange;
}
