namespace Zidaz.Services;

using System.Globalization;
using System.Xml.Linq;

/// <summary>Web service for ranks and the list of achievements.</summary>
public sealed class AchievementService : Service
{
    // Rank types of a child. Pets have one of their own.
    private static readonly int[] ChildRankTypes = [UserRankType.UserRank, UserRankType.SocialRank];

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    internal static IReadOnlyList<(UserRank Rank, string? Health)> Ranks { get; } = ReadRanks();

    /// <summary>A child's ranks: always the first of each type, since only pets collect rank points.</summary>
    internal static UserAchievementInfo[] ChildRanks() => Array.ConvertAll(ChildRankTypes, kind => RankFor(kind, 0));

    /// <summary>Returns the rank that these points have reached.</summary>
    internal static UserAchievementInfo RankFor(int kind, int points, Guid? user = null) =>
        new()
        {
            UserID = user,
            PointTypeID = kind,
            AchievementPointTotal = points,
            RankID = Ranks
                .Last(entry => entry.Rank.PointTypeID == kind && entry.Rank.Value <= Math.Max(points, 0))
                .Rank.RankID,
        };

    [Call]
    public object GetAllRanks(Call call) => new ArrayOfUserRank { UserRank = [.. Ranks.Select(entry => entry.Rank)] };

    [Call]
    public object GetUserAchievements(Call call) =>
        new ArrayOfUserAchievementInfo { UserAchievementInfo = ChildRanks() };

    /// <summary>Returns the levels of the given tasks, or of all tasks if none are given.</summary>
    [Call]
    public object GetAchievementTaskInfo(Call call)
    {
        var tasks = call.Record<int[]>("achievementTaskIDList");
        return new ArrayOfAchievementTaskInfo
        {
            AchievementTaskInfos =
            [
                .. AchievementLevels
                    .Of(Options)
                    .Where(level => tasks.Length == 0 || tasks.Contains(level.AchievementId))
                    .Select(level => new AchievementTaskInfo
                    {
                        AchievementInfoID = level.Id,
                        AchievementTaskID = level.AchievementId,
                        AchievementTaskGroupID = level.AchievementId,
                        AchievementTaskGroupName = level.Name,
                        Level = level.Number,
                        PointValue = level.RequiredCount,
                        Cumulative = true,
                    }),
            ],
        };
    }

    private static List<(UserRank, string?)> ReadRanks()
    {
        using var file = typeof(AchievementService).Assembly.GetManifestResourceStream("Ranks.xml")!;
        var ranks = new List<(UserRank, string?)>();
        foreach (var kind in XElement.Load(file).Elements())
        {
            var names = kind.Attribute("names")!.Value.Split(',');
            var points = kind.Attribute("points")!.Value.Split(',');
            var health = kind.Attribute("health")?.Value.Split(',');
            for (var i = 0; i < names.Length; i++)
            {
                var rank = new UserRank
                {
                    RankID = i + 1,
                    Name = names[i],
                    Value = int.Parse(points[i], CultureInfo.InvariantCulture),
                    PointTypeID = (int)kind.Attribute("type")!,
                    GlobalRankID = ranks.Count + 1,
                };
                ranks.Add((rank, health?[i]));
            }
        }
        return ranks;
    }
}
