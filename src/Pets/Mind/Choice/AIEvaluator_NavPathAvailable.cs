namespace DEZidaz.AI;

/// <summary>Desirable while there is a navigation path to the owner's avatar.</summary>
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
        // A disabled agent finds no path, and a pet's agent is disabled until it walks.
        var wasOn = agent.Enabled;
        agent.Enabled = true;
        agent.Destination = pet.mAvatar.Position;
        var hasWay = agent.HasPath && agent.RemainingDistance > agent.StoppingDistance;
        agent.Enabled = wasOn;
        return hasWay;
    }
}
