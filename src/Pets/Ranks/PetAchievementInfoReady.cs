namespace DEZidaz.Pet;

/// <summary>Callback for when the achievement records of all pets have been loaded.</summary>
public delegate void PetAchievementInfoReady();
