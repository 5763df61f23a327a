namespace DEZidaz.Store;

/// <summary>Item on a shelf of a store.</summary>
public class StoreItemData(ItemData inItem, int inStoreID)
    : StoreWidgetUserData(inItem.IconName ?? "", inItem.Rollover?.ResourceName ?? "")
{
    public readonly ItemData _ItemData = inItem;

    /// <summary>Id of the store that sells it.</summary>
    public readonly int _StoreID = inStoreID;
    public Texture? _DefaultTexture;

    private bool mForceUnlocked;

    /// <summary>Unlocks the item, whatever rank it requires.</summary>
    public void ForceUnlock() => mForceUnlocked = true;

    /// <summary>Returns true if the child lacks the points or the rank for the item, and how much is required.</summary>
    public bool IsRankLocked(out int outRequired, int inRankType)
    {
        outRequired = 0;
        if (mForceUnlocked)
            return false;
        var type = _ItemData.RewardTypeID > 0 ? _ItemData.RewardTypeID : inRankType;
        if (_ItemData.Points > 0)
        {
            outRequired = _ItemData.Points.Value;
            return !(UserRankData.GetUserAchievementInfoByType(type)?.AchievementPointTotal >= outRequired);
        }
        if (!(_ItemData.RankId > 0))
            return false;
        outRequired = _ItemData.RankId.Value;
        // Items for experienced pets require a rank of the pet.
        var rank =
            type == UserRankType.PetRank ? Companion.pOwned?.pRankID ?? 1 : UserRankData.GetUserRankByType(type).RankID;
        return rank < outRequired;
    }

    public bool IsRankLocked(out int outRank)
    {
        outRank = _ItemData.RankId ?? 0;
        return (UserRankData.pInstance?.RankID ?? 0) < outRank;
    }

    /// <summary>Returns the id of an item that has to be owned first, or -1 if none is missing.</summary>
    public int GetPrereqItemIfNotInInventory() =>
        _ItemData.GetIDFromRelationship("Prereq") is not 0 and var needed
        && ParentData.pInstance?.HasItem(needed) != true
        && CommonInventoryData.pInstance?.FindItem(needed) == null
            ? needed
            : -1;

    public override void ShowLoadingItem(bool inShow)
    {
        base.ShowLoadingItem(inShow);
        if (pWidget != null && pWidget.FindWidget("Loading") is { } loading && loading != null)
            loading.pVisible = inShow;
    }

    public override void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        var widget = pWidget;
        var name = pWidget.Name;
        ShowLoadingItem(false);
        base.OnAllDownloaded();
        widget.Name = name;
        if (_IconTexture == null)
            widget.pTexture = _DefaultTexture;
    }
}
