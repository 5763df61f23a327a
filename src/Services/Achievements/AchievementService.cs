namespace Zidaz.Services;

using System.Globalization;
using System.Xml.Linq;

/// <summary>Ranks, and where a child stands.</summary>
public sealed class AchievementService : Service
{
    // Pets have standings of their own.
    private static readonly int[] Kinds = [UserRankType.UserRank, UserRankType.SocialRank];

    public override string Path => "/Achievement/AchievementWebService.asmx/";

    internal static IReadOnlyList<(UserRank Rank, string? Health)> Ranks { get; } = ReadRanks();

    /// <summary>A child begins at the first rank of everything.</summary>
    internal static UserAchievementInfo[] Standings() => Array.ConvertAll(Kinds, kind => Stand(kind, 0));

    /// <summary>The rank that the points have reached.</summary>
    internal static UserAchievementInfo Stand(int kind, int points, Guid? user = null) =>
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
        new ArrayOfUserAchievementInfo { UserAchievementInfo = Standings() };

    /// <summary>The levels that these tasks lead to; without any those of all.</summary>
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
                    .Where(level => tasks.Length == 0 || tasks.Contains(level.Title))
                    .Select(level => new AchievementTaskInfo
                    {
                        AchievementInfoID = level.Id,
                        AchievementTaskID = level.Title,
                        AchievementTaskGroupID = level.Title,
                        AchievementTaskGroupName = level.Name,
                        Level = level.Number,
                        PointValue = level.Steps,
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
