namespace DEZidaz.Pet;

/// <summary>A pet's mind.</summary>
public class AIActor_Pet : Component;
