namespace DEZidaz.AI;

/// <summary>Teleports the actor to the target, with a particle effect.</summary>
public class AIBehavior_TeleportTo : AIBehavior
{
    public AITarget _Target = new();

    public override void OnStart(AIActor inActor)
    {
        base.OnStart(inActor);
        _Target.Actor = inActor;
    }

    public override AIBehaviorState Think(AIActor inActor)
    {
        var place = _Target.GetLocation(out var turn);
        inActor.TeleportTo(place, turn, true);
        return State = AIBehaviorState.COMPLETED;
    }
}
