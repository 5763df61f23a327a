namespace Zidaz.Services;

/// <summary>What ranks bring with them.</summary>
public sealed class ItemStoreService : Service
{
    public override string Path => "/ItemStoreMission/ItemStoreWebService.asmx/";

    [Call]
    public object GetRankAttributeData(Call call) => new ArrayOfRankAttributeData
    {
        RankAttributeData = [.. AchievementService.Ranks.Where(entry => entry.Health != null)
            .Select(entry => new RankAttributeData { RankID = entry.Rank.GlobalRankID, Attributes = [new RankAttribute { Key = "HEALTH", Value = entry.Health }] })],
    };
}
