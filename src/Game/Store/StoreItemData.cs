namespace DEZidaz.Store;

/// <summary>An item on the shelf.</summary>
public class StoreItemData(ItemData inItem, int inStoreID)
    : StoreWidgetUserData(inItem.IconName ?? "", inItem.Rollover?.ResourceName ?? "")
{
    public readonly ItemData _ItemData = inItem;

    /// <summary>The catalogue that offers it.</summary>
    public readonly int _StoreID = inStoreID;
    public Texture? _DefaultTexture;

    private bool mForceUnlocked;

    /// <summary>Its rank counts no more.</summary>
    public void ForceUnlock() => mForceUnlocked = true;

    /// <summary>Whether the child still lacks points or rank, and how much it takes.</summary>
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
        // What only an experienced pet can use asks for the pet's rank.
        var rank =
            type == UserRankType.PetRank ? Companion.pOwned?.pRankID ?? 1 : UserRankData.GetUserRankByType(type).RankID;
        return rank < outRequired;
    }

    public bool IsRankLocked(out int outRank)
    {
        outRank = _ItemData.RankId ?? 0;
        return (UserRankData.pInstance?.RankID ?? 0) < outRank;
    }

    /// <summary>What has to be owned before this; -1 if nothing is missing.</summary>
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
