namespace DEZidaz.AI;

/// <summary>No directive names it: the way home is a walk like any other.</summary>
public class WyrmlingGoHome : PetAIAction;
