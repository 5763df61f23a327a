namespace Zidaz.Services;

using System.Collections.Concurrent;
using System.Globalization;

/// <summary>Loads and caches the levels of all achievements, from the same table that the game reads.</summary>
internal static class AchievementLevels
{
    private static readonly ConcurrentDictionary<string, Lazy<AchievementLevel[]>> Cache = new();

    public static AchievementLevel[] Of(HomeServerOptions options) =>
        Cache
            .GetOrAdd(
                Path.Combine(options.ContentFolder, "data/achievements/achievements.tsv"),
                path => new Lazy<AchievementLevel[]>(() =>
                    File.Exists(path)
                        ?
                        [
                            .. Enum.GetValues<Grade>()
                                .SelectMany(grade => TableRow.Read(path).SelectMany(row => Read(row, grade))),
                        ]
                        : []
                )
            )
            .Value;

    private static IEnumerable<AchievementLevel> Read(TableRow row, Grade grade)
    {
        int[] Numbers(string column) =>
            Array.ConvertAll(row[column].Split(','), text => int.Parse(text, CultureInfo.InvariantCulture));
        var title = Numbers("id")[0] + AchievementConfig.YearStep * (int)grade;
        var steps = Numbers("steps");
        var coins = Numbers("coins");
        var gems = Numbers("gems");
        var trophy = Numbers("trophy")[0];
        for (var level = 0; level < steps.Length; level++)
        {
            var id = AchievementConfig.InfoIDOf(title, level);
            var isLast = level == steps.Length - 1;
            var rewards = new List<AchievementTaskReward>();
            if (coins[level] > 0)
                rewards.Add(
                    new()
                    {
                        AchievementInfoID = id,
                        PointTypeID = RewardType.Coins,
                        RewardQuantity = coins[level],
                    }
                );
            if (gems[level] > 0)
                rewards.Add(
                    new()
                    {
                        AchievementInfoID = id,
                        PointTypeID = RewardType.VCash,
                        RewardQuantity = gems[level],
                    }
                );
            if (isLast && trophy > 0)
                rewards.Add(
                    new()
                    {
                        AchievementInfoID = id,
                        PointTypeID = RewardType.Item,
                        RewardQuantity = 1,
                        ItemID = trophy,
                    }
                );
            yield return new AchievementLevel(
                id,
                title,
                row["title"],
                row["icon"],
                level + 1,
                steps[level],
                isLast,
                [.. rewards]
            );
        }
    }
}
