namespace DEZidaz.AI;

/// <summary>
/// Calls a function by name, passing the actor. The function reports its result in <see
/// cref="AIActor.BehaviorFunctionCallResult"/>.
/// </summary>
public class AIBehavior_FuncCall : AIBehavior
{
    public SceneObject? _ObjectWithScript;
    public string _FunctionName = "";
    public bool _UseParent;

    public override AIBehaviorState Think(AIActor inActor)
    {
        var receiver =
            _UseParent && _ObjectWithScript != null && _ObjectWithScript.Parent is { } parent
                ? parent
                : _ObjectWithScript;
        if (inActor == null || receiver == null || _FunctionName.Length == 0)
            return State = AIBehaviorState.FAILED;
        inActor.BehaviorFunctionCallResult = AIBehaviorState.COMPLETED;
        receiver.Send(_FunctionName, inActor);
        return inActor.BehaviorFunctionCallResult;
    }
}
