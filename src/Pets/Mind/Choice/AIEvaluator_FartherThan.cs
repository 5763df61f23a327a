namespace DEZidaz.AI;

/// <summary>Wanted once the target is far away, until it is quite near again.</summary>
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

    /// <summary>Metres that it keeps between itself and its target.</summary>
    protected virtual float GetRoom(AIActor inActor) => 0;
}
