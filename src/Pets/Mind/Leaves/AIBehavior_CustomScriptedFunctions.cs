namespace DEZidaz.AI;

/// <summary>
/// Placeholder node for scene data that names a scripted function; the functions themselves do nothing.
/// </summary>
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
