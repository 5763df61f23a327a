namespace Zidaz.Services;

/// <summary>A step on the way to a trophy.</summary>
internal sealed record AchievementLevel(
    int Id,
    int Title,
    string Name,
    string Icon,
    int Number,
    int Steps,
    bool IsLast,
    AchievementTaskReward[] Rewards
);
