namespace DEZidaz.Pet;

/// <summary>Callback with a pet's rank.</summary>
public delegate void UserRankForPetReady(UserRank inRank, object? inUserData);
