namespace DEZidaz.AI;

/// <summary>Marks where a scene wants one of the known functions; nothing calls them.</summary>
public class AIBehavior_CustomScriptedFunctions : AIBehavior
{
    public AICustomScriptFunctions StartFunction;
    public AICustomScriptFunctions ThinkFunction;
    public AICustomScriptFunctions TerminateFunction;

    public override void OnStart(AIActor inActor) =>
        State = ThinkFunction == AICustomScriptFunctions.NONE ? AIBehaviorState.COMPLETED : AIBehaviorState.ACTIVE;

    public override AIBehaviorState Think(AIActor inActor) => State;

    public void DoFunction(AICustomScriptFunctions inFunction) { }
}
