namespace DEZidaz.Pet;

/// <summary>Callback with a pet's achievement record; null if the request failed.</summary>
public delegate void UserAchievementInfoForPetReady(UserAchievementInfo? inStanding, object? inUserData);
