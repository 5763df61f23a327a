namespace DEZidaz.Pet;

/// <summary>Gets a pet's rank.</summary>
public delegate void UserRankForPetReady(UserRank inRank, object? inUserData);
