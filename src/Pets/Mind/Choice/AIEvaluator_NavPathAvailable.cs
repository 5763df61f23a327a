namespace DEZidaz.AI;

/// <summary>Wanted while there is a way to go to the child's figure.</summary>
public class AIEvaluator_NavPathAvailable : AIEvaluator
{
    public float _StoppingDistance = 3;

    public override float OnGetDesirability(AIActor inActor, bool inIsActive, AIBehavior? inBehavior) =>
        HasWay(inActor, _StoppingDistance, Navigation.AllAreas) ? _Priority : 0;

    internal static bool HasWay(AIActor actor, float stoppingDistance, int areas)
    {
        if (AIBones.PetOf(actor) is not { } pet || pet.mAvatar == null)
            return false;
        var agent = actor.Get<NavigationAgent>() ?? actor.Owner.Add<NavigationAgent>();
        agent.Acceleration = 100;
        agent.CrossesLinks = false;
        agent.TurnSpeed = 300;
        agent.Speed = 0;
        agent.StoppingDistance = stoppingDistance;
        agent.AreaMask = areas;
        // A pet's own agent rests until it walks, and would find no way.
        var wasOn = agent.Enabled;
        agent.Enabled = true;
        agent.Destination = pet.mAvatar.Position;
        var hasWay = agent.HasPath && agent.RemainingDistance > agent.StoppingDistance;
        agent.Enabled = wasOn;
        return hasWay;
    }
}
