namespace DEZidaz.AI;

/// <summary>What a thing makes others want.</summary>
[SceneRecord]
public class AIGoalData
{
    public AIStimulus _Type;
    public float _Range;
    public string _DirectiveName = "";
    public int _Priority;

    /// <summary>How often it works until it is reset; -1 for always.</summary>
    public int _ActiveCounter = -1;

    /// <summary>All who notice it draw on the same count.</summary>
    [NotInScene]
    public int _UsedCounter;
}
