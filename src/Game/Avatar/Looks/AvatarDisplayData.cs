namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>A user as others see them: looks, name and standings.</summary>
public class AvatarDisplayData
{
    public AvatarData? AvatarData;

    [XmlElement(Namespace = XmlRecords.ServicesNamespace)]
    public UserInfo? UserInfo;
    public UserAchievementInfo? AchievementInfo;

    [XmlElement("Achievements")]
    public UserAchievementInfo[]? Achievements;

    [XmlElement("RewardMultipliers")]
    public RewardMultiplier[]? RewardMultipliers;
    public int RankID;

    public string? GetDisplayName() => AvatarData?.DisplayName;

    /// <summary>The first of a point type, as long as it runs.</summary>
    public RewardMultiplier? GetRewardMultiplier(int pointType) =>
        RemoveRewardMultiplierIfExpired(
            RewardMultipliers?.FirstOrDefault(one => one != null && one.PointTypeID == pointType)
        );

    /// <summary>Gives back what still runs for a second at least, and drops all else.</summary>
    public RewardMultiplier? RemoveRewardMultiplierIfExpired(RewardMultiplier? multiplier)
    {
        if (multiplier == null || (multiplier.MultiplierEffectTime - ServerTime.pCurrentTime).TotalSeconds >= 1)
            return multiplier;
        RewardMultipliers = [.. (RewardMultipliers ?? []).Where(one => one != multiplier)];
        return null;
    }
}
