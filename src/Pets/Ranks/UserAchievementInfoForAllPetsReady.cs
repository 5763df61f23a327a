namespace DEZidaz.Pet;

/// <summary>Callback with the achievement records of all pets; null if the request failed.</summary>
public delegate void UserAchievementInfoForAllPetsReady(List<UserAchievementInfo>? inStandings, object? inUserData);
