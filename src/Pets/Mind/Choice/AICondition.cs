namespace DEZidaz.AI;

[SceneRecord]
public class AICondition
{
    public AIEvaluationType Type;

    /// <summary>Metres.</summary>
    public float Value;

    /// <summary>Its weight among the others.</summary>
    public int Priority = 1;
}
