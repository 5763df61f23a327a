namespace DEZidaz.Pet;

/// <summary>Gets where a pet stands; none if nobody knows.</summary>
public delegate void UserAchievementInfoForPetReady(UserAchievementInfo? inStanding, object? inUserData);
