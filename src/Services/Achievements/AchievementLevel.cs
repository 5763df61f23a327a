namespace Zidaz.Services;

/// <summary>One level of an achievement, with the count that it takes and its rewards.</summary>
internal sealed record AchievementLevel(
    int Id,
    int AchievementId,
    string Name,
    string Icon,
    int Number,
    int RequiredCount,
    bool IsLast,
    AchievementTaskReward[] Rewards
);
