namespace DEZidaz.Pet;

/// <summary>What all pets in the world have in common.</summary>
public class PetBase : Companion;
