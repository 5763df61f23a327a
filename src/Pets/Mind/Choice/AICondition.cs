namespace DEZidaz.AI;

/// <summary>A weighted condition of <see cref="AIEvaluator_Conditions"/>.</summary>
[SceneRecord]
public class AICondition
{
    public AIEvaluationType Type;

    /// <summary>Distance threshold in meters.</summary>
    public float Value;

    /// <summary>Weight relative to the other conditions.</summary>
    public int Priority = 1;
}
