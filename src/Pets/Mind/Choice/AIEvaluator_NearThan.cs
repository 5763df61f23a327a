namespace DEZidaz.AI;

/// <summary>Desirable when the target is near. Two thresholds (hysteresis) keep it from flickering.</summary>
public class AIEvaluator_NearThan : AIEvaluator_Distance
{
    public float _EnableWhen_NearThan = 3;
    public float _DisableWhen_FartherThan = 5;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior) =>
        Measure(inActor) <= (inIsActive ? _DisableWhen_FartherThan : _EnableWhen_NearThan) ? _Priority : 0;
}
