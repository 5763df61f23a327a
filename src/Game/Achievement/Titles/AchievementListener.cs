namespace DEZidaz;

using DEZidaz.Store;

/// <summary>Component that receives messages from the games and screens on its object, and reports them as achievement steps.</summary>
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
