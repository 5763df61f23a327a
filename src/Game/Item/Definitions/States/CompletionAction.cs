namespace DEZidaz.Item;

public class CompletionAction
{
    public StateTransition Transition = StateTransition.NextState;
}
