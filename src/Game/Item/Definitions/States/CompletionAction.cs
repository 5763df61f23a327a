namespace DEZidaz.Item;

/// <summary>What happens when an item's state ends.</summary>
public class CompletionAction
{
    public StateTransition Transition = StateTransition.NextState;
}
