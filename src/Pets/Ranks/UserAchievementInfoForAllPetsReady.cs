namespace DEZidaz.Pet;

/// <summary>Gets the standings of all pets; none if nobody knows.</summary>
public delegate void UserAchievementInfoForAllPetsReady(List<UserAchievementInfo>? inStandings, object? inUserData);
