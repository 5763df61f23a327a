namespace DEZidaz.AI;

/// <summary>A kind of goal that an entity can pursue, with its priority and action.</summary>
[SceneRecord]
public class AIDirective
{
    public string _Name = "";
    public int _BasePriority;

    /// <summary>Name of the <see cref="AIAction"/> that carries it out.</summary>
    public string _ActionName = "";
    public AIDecayType _DecayType;

    /// <summary>Seconds without a new stimulus after which the goal expires.</summary>
    public float _IdleDecayTime;
}
