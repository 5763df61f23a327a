namespace DEZidaz.AI;

/// <summary>Desirable when the target is far away. Two thresholds (hysteresis) keep it from flickering.</summary>
public class AIEvaluator_FartherThan : AIEvaluator_Distance
{
    public float _EnableWhen_FartherThan = 5;
    public float _DisableWhen_NearThan = 3;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior)
    {
        if (inActor.GetAvatar()?.Get<AvatarController>() is { pIsPlayerGliding: true })
            return _Priority;
        var far = inIsActive ? _DisableWhen_NearThan : _EnableWhen_FartherThan;
        return Measure(inActor) >= far + GetRoom(inActor) ? _Priority : 0;
    }

    /// <summary>Extra distance in meters that the actor keeps from its target.</summary>
    protected virtual float GetRoom(AIActor inActor) => 0;
}
