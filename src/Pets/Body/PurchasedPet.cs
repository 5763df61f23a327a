namespace DEZidaz.Pet;

/// <summary>A pet that accompanies an avatar and hears where that goes.</summary>
public class PurchasedPet : PetBase;
