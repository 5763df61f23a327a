namespace Zidaz.Services;

/// <summary>Builds the record with which a child is shown to others: avatar, name and ranks.</summary>
internal static class AvatarDisplay
{
    public static AvatarDisplayData Of(Database database, AvatarRepository avatars, Child child) =>
        new()
        {
            AvatarData = avatars.Of(child),
            UserInfo = AuthenticationService.Describe(
                child,
                new FamilyRepository(database).ById(child.FamilyId)!,
                database.Now
            ),
            Achievements = AchievementService.ChildRanks(),
            RankID = 1,
        };
}
