namespace Zidaz.Services;

/// <summary>Puts together how a child is shown to others.</summary>
internal static class AvatarDisplay
{
    public static AvatarDisplayData Of(Database database, Looks looks, Child child) =>
        new()
        {
            AvatarData = looks.Of(child),
            UserInfo = AuthenticationService.Describe(child, new Families(database).ById(child.FamilyId)!),
            Achievements = AchievementService.Standings(),
            RankID = 1,
        };
}
