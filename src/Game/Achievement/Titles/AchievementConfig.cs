namespace DEZidaz;

using System.Globalization;

/// <summary>Definitions of all achievements, read from the table that the home server uses, too.</summary>
public class AchievementConfig
{
    // Prefix for purchases, followed by the item's category: "Bought_20".
    private const string Bought = "Bought_";

    /// <summary>Offset between the ids of two school years: each year has its own achievements.</summary>
    public const int YearStep = 1000;

    public RedeemBehavior _RedeemBehavior = RedeemBehavior.RedeemSequentially;
    public List<AchievementTitleInfo> _AchievementInfoList = [];
    public List<AchievementNameTaskID> _AchievementNameIDList = [];
    public List<StoreAchievementData> _StoreAchievementData = [];

    /// <summary>Parses the tab-separated table. Columns: id, title, icon, steps, coins, gems, trophy, counted events, scene.</summary>
    public static AchievementConfig Read(string table, Grade grade)
    {
        var config = new AchievementConfig();
        foreach (
            var cells in table
                .Split('\n')
                .Skip(1)
                .Select(line => line.TrimEnd('\r').Split('\t'))
                .Where(cells => cells.Length > 7)
        )
        {
            var id = int.Parse(cells[0], CultureInfo.InvariantCulture) + YearStep * (int)grade;
            config._AchievementInfoList.Add(
                new AchievementTitleInfo
                {
                    _ID = id,
                    _TitleText = new LocaleString(cells[1]),
                    _Icon = cells[2],
                    _AchievementInfoIDs = [.. cells[3].Split(',').Select((_, level) => InfoIDOf(id, level))],
                    _Redeemable = true,
                    _SceneName = cells.Length > 8 ? cells[8] : "",
                    _TrophyRewardItemID = int.Parse(cells[6], CultureInfo.InvariantCulture),
                }
            );
            foreach (var name in cells[7].Split(','))
            {
                if (name.StartsWith(Bought, StringComparison.Ordinal))
                    config._StoreAchievementData.Add(
                        new StoreAchievementData(
                            cells[1],
                            [int.Parse(name.AsSpan(Bought.Length), CultureInfo.InvariantCulture)],
                            id
                        )
                    );
                else
                    config._AchievementNameIDList.Add(new AchievementNameTaskID(name, id));
            }
        }
        return config;
    }

    /// <summary>Returns the id of an achievement's level, counted from 0.</summary>
    public static int InfoIDOf(int title, int level) => title * 10 + level + 1;
}
