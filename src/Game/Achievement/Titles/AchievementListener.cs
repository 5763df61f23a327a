namespace DEZidaz;

using DEZidaz.Store;

/// <summary>Stands beside games and screens, and counts what they tell.</summary>
public class AchievementListener : Component
{
    protected override void Start() => UserMessage.Init();

    private void SetAchievement(string inName) => AchievementManager.SetAchievement(inName);

    private void SetStoreItemPurchasedAchievement(PurchaseItemData inPurchase)
    {
        if (StoreAchievementConfig.pInstance is { } config)
            config.SetAchievement(inPurchase);
        else
            ZVDebug.LogError("Store Achievement Config map not initialized ");
    }
}
