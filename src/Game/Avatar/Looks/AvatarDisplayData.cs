namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Public profile of a user: look, name and achievements.</summary>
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

    /// <summary>Returns the first multiplier of a point type, or null if it has expired.</summary>
    public RewardMultiplier? GetRewardMultiplier(int pointType) =>
        RemoveRewardMultiplierIfExpired(
            RewardMultipliers?.FirstOrDefault(one => one != null && one.PointTypeID == pointType)
        );

    /// <summary>
    /// Returns a multiplier that is valid for at least another second. One that has expired is removed, and null returned.
    /// </summary>
    public RewardMultiplier? RemoveRewardMultiplierIfExpired(RewardMultiplier? multiplier)
    {
        if (multiplier == null || (multiplier.MultiplierEffectTime - ServerTime.pCurrentTime).TotalSeconds >= 1)
            return multiplier;
        RewardMultipliers = [.. (RewardMultipliers ?? []).Where(one => one != multiplier)];
        return null;
    }
}
