namespace DEZidaz;

using DEZidaz.Store;

/// <summary>Maps purchases to achievement tasks by the categories of the item.</summary>
public class StoreAchievementConfig
{
    public List<StoreAchievementData> _StoreAchievementDataList = [];

    static StoreAchievementConfig() => Stage.Resetting += () => pInstance = null;

    /// <summary>Null until the achievements are read.</summary>
    public static StoreAchievementConfig? pInstance { get; private set; }

    public static void Intialize(List<StoreAchievementData> data) =>
        pInstance = new StoreAchievementConfig { _StoreAchievementDataList = data };

    /// <summary>Returns the tasks that a purchase counts for, each only once even if several categories match.</summary>
    public List<TaskSetRequestData> GetAchievements(PurchaseItemData purchase) =>
        [
            .. (
                from category in purchase._ItemData.Category ?? []
                from entry in _StoreAchievementDataList
                where entry._ItemCategoryIDs.Contains(category.CategoryId)
                select entry._AchievementTaskID
            )
                .Distinct()
                .Select(task => new TaskSetRequestData(task, purchase._Quantity)),
        ];

    public void SetAchievement(PurchaseItemData purchase)
    {
        if (GetAchievements(purchase) is { Count: > 0 } tasks)
            AchievementManager.SetAchievement(tasks);
    }

    public void AddAchievementTaskIDToList(List<int> ids) =>
        ids.AddRange(
            _StoreAchievementDataList.Select(entry => entry._AchievementTaskID).Distinct().Except(ids).ToList()
        );
}
