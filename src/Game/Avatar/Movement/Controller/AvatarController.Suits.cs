namespace DEZidaz.Avatar;

/// <summary>Flight suits: wings that let an avatar glide. The one chosen last is remembered with the avatar's look.</summary>
public partial class AvatarController
{
    private const string WingPart = "Wing";
    private const string SuitTexture = "WingSuit";
    private const string StoreKey = "FlightSuitStoreID";

    public int _FlightSuitCategoryIDs = 228;
    public string _LastEquippedFlightSuitKey = "LEFS";

    private ItemData? mLastEquippedFlightSuit;

    /// <summary>The suit that the store offers to a child without one.</summary>
    private ItemData? mStoreFlightSuit;
    private int mFlightSuitStoreID = -1;

    public bool IsFlightSuitEquipped() =>
        AvatarData
            .pInstanceInfo.FindPart(AvatarData.pPartSettings.AVATAR_PART_HAND)
            ?.Textures?.Any(path => path?.Contains(SuitTexture, StringComparison.Ordinal) == true) == true;

    /// <summary>With a suit on, or from a pet's back once a suit is known.</summary>
    public bool IsAllowedToGlide()
    {
        if (IsFlightSuitEquipped())
            return true;
        if (!pPlayerMounted)
            return false;
        if (mLastEquippedFlightSuit == null)
            SetLastEquippedFlightSuit(null);
        return mLastEquippedFlightSuit != null;
    }

    public void SetWingsShown(bool inShown)
    {
        if (!IsFlightSuitEquipped())
            return;
        if (!inShown)
            AvatarData.RemoveCurrentPart(WingPart);
        else if (AvatarData.GetPartObject(transform, WingPart, 0) == null)
            AvatarData.RestoreCurrentPart(WingPart);
    }

    public void GetFlightSuitItems()
    {
        if (mFlightSuitStoreID < 0)
            _ = int.TryParse(GameConfig.GetKeyData(StoreKey), out mFlightSuitStoreID);
        if (mFlightSuitStoreID > 0)
            ItemStoreDataLoader.Load(mFlightSuitStoreID, OnStoreLoaded, -1);
    }

    public void OnStoreLoaded(StoreData? inStore)
    {
        if (inStore?._ID != mFlightSuitStoreID)
            return;
        var suit = inStore
            .FindCategoryData(_FlightSuitCategoryIDs)
            ?._Items.Find(item =>
                !item.IsSubPart()
                && item.Relationship?.Any(link => link.Type != "Prereq") == true
                && mGender.Length > 0
                && item.Attribute is [var first, ..]
                && first.Value == mGender
            );
        if (suit != null)
            mStoreFlightSuit = suit;
    }

    /// <summary>The remembered suit if the child still has it, else that of the store.</summary>
    public ItemData? GetLastUsedFlightSuit()
    {
        var remembered = AvatarData
            .pInstanceInfo.FindPart(WingPart)
            ?.Attributes?.FirstOrDefault(attribute => attribute.Key == _LastEquippedFlightSuitKey)
            ?.Value;
        var owned = string.IsNullOrEmpty(remembered)
            ? null
            : CommonInventoryData
                .pInstance?.GetItems(_FlightSuitCategoryIDs)
                ?.FirstOrDefault(row =>
                    row.Item?.ItemID.ToString(System.Globalization.CultureInfo.InvariantCulture) == remembered
                );
        return owned?.Item ?? mStoreFlightSuit;
    }

    /// <summary>Without an item it remembers by itself.</summary>
    public void SetLastEquippedFlightSuit(ItemData? inItem)
    {
        mLastEquippedFlightSuit = inItem ?? GetLastUsedFlightSuit() ?? mLastEquippedFlightSuit;
        if (inItem != null)
            SetLastUsedFlightSuitInAttribute();
    }

    /// <summary>The store's suit needn't be remembered.</summary>
    public void SetLastUsedFlightSuitInAttribute()
    {
        if (mLastEquippedFlightSuit is not { } suit || mStoreFlightSuit?.ItemID == suit.ItemID)
            return;
        AvatarData.SetAttribute(
            WingPart,
            new AvatarPartAttribute
            {
                Key = _LastEquippedFlightSuitKey,
                Value = suit.ItemID.ToString(System.Globalization.CultureInfo.InvariantCulture),
            }
        );
    }

    public ItemData? GetInventoryItem(int[] inCategories) =>
        CommonInventoryData.pInstance?.GetItems(inCategories) is [var first, ..] ? first.Item : null;

    public void SetFlightSuitData() { }
}
