namespace Zidaz.Services;

/// <summary>Puts together how a child is shown to others.</summary>
internal static class AvatarDisplay
{
    public static AvatarDisplayData Of(Database database, Child child) =>
        new()
        {
            AvatarData = new Looks(database).Of(child),
            UserInfo = AuthenticationService.Describe(child, new Families(database).ById(child.FamilyId)!),
            Achievements = AchievementService.Standings(),
            RankID = 1,
        };
}
