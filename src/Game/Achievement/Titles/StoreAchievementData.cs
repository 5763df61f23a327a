namespace DEZidaz;

/// <summary>The kinds of things whose purchase counts for a task.</summary>
public record StoreAchievementData(string _Name, List<int> _ItemCategoryIDs, int _AchievementTaskID);
