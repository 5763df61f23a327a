namespace DEZidaz.AI;

/// <summary>A stimulus that an entity emits, and the goal that it triggers in others.</summary>
[SceneRecord]
public class AIGoalData
{
    public AIStimulus _Type;
    public float _Range;
    public string _DirectiveName = "";
    public int _Priority;

    /// <summary>Number of times it can trigger until it is reset; -1 for unlimited.</summary>
    public int _ActiveCounter = -1;

    /// <summary>Times triggered since the last reset, counted across all entities.</summary>
    [NotInScene]
    public int _UsedCounter;
}
