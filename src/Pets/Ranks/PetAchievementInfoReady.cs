namespace DEZidaz.Pet;

/// <summary>Hears when the standings of all pets are there.</summary>
public delegate void PetAchievementInfoReady();
