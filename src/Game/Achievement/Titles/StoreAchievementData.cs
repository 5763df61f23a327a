namespace DEZidaz;

/// <summary>Item categories whose purchase counts for a task.</summary>
public record StoreAchievementData(string _Name, List<int> _ItemCategoryIDs, int _AchievementTaskID);
