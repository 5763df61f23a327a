namespace DEZidaz;

using DEZidaz.Store;

/// <summary>What the child buys becomes steps of tasks, by the kind of thing.</summary>
public class StoreAchievementConfig
{
    public List<StoreAchievementData> _StoreAchievementDataList = [];

    static StoreAchievementConfig() => Stage.Resetting += () => pInstance = null;

    /// <summary>None until the titles are read.</summary>
    public static StoreAchievementConfig? pInstance { get; private set; }

    public static void Intialize(List<StoreAchievementData> data) =>
        pInstance = new StoreAchievementConfig { _StoreAchievementDataList = data };

    /// <summary>A thing of several kinds counts once for each task.</summary>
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
