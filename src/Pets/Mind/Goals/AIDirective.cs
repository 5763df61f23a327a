namespace DEZidaz.AI;

/// <summary>Something that one can want.</summary>
[SceneRecord]
public class AIDirective
{
    public string _Name = "";
    public int _BasePriority;

    /// <summary>What is done for it.</summary>
    public string _ActionName = "";
    public AIDecayType _DecayType;

    /// <summary>Seconds until it is forgotten.</summary>
    public float _IdleDecayTime;
}
