namespace DEZidaz.AI;

/// <summary>Unused: going home is an ordinary <see cref="PetMoveTo"/>.</summary>
public class WyrmlingGoHome : PetAIAction;
