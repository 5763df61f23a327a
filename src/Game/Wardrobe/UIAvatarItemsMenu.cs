namespace DEZidaz;

using System.Globalization;

/// <summary>List of the items for one part of the avatar: those of certain stores, then any others that the child owns.</summary>
public class UIAvatarItemsMenu : UIMenu
{
    /// <summary>Stores in the order in which they are searched.</summary>
    public int[] _StoreIDs;

    /// <summary>True for a separate entry per owned unit.</summary>
    public bool _MultiInstance;

    [NotInScene]
    public AvatarPartTab? _CurrentSelectedTab;

    private readonly List<ItemInfo> mItems = [];
    private int mCurrentCategoryID;
    private int mCurrentStoreIndex;

    // Number of the current list, to ignore late replies for previous ones.
    private int mBuild;

    public void SetCategoryFromPart(string partType) => SetCategory(AvatarData.GetCategoryID(partType));

    public void SetCategory(int categoryID)
    {
        // Another category starts at the top of the list.
        if (categoryID != mCurrentCategoryID && pScrollRect is ScrollableRect list)
            list.SetScrollValue(1);
        mItems.Clear();
        mCurrentCategoryID = categoryID;
        mCurrentStoreIndex = 0;
        mBuild++;
        LoadStore();
    }

    public bool IsInList(int itemID) => mItems.Exists(entry => entry._Item.ItemID == itemID);

    public void OnStoreLoaded(StoreData? store)
    {
        if (store != null && store._ID == _StoreIDs[mCurrentStoreIndex])
        {
            if (store.FindCategoryData(mCurrentCategoryID)?._Items is { } items)
            {
                foreach (var item in items)
                    if (!item.IsSubPart() && !IsInList(item.ItemID) && IsUnlocked(item))
                        mItems.Add(new ItemInfo(item, 1));
            }
            else
                ZVDebug.LogError(
                    "Store doesnt have item in category : " + mCurrentCategoryID.ToString(CultureInfo.InvariantCulture)
                );
        }
        if (++mCurrentStoreIndex < _StoreIDs.Length)
            LoadStore();
        else
            FinishMenuItems();
    }

    public void FinishMenuItems()
    {
        ClearChildren();
        if (CommonInventoryData.pIsReady)
            foreach (var held in CommonInventoryData.pInstance?.GetItems(mCurrentCategoryID) ?? [])
                if (held.Item is { } item && !item.IsSubPart() && (AllowDuplicateItems() || !IsInList(item.ItemID)))
                    mItems.Add(new ItemInfo(item, held.Quantity, held.UserInventoryID));
        foreach (var entry in mItems.ToArray())
            for (var i = _MultiInstance ? entry._Quantity : 1; i > 0; i--)
                AddInventoryMenuWidget(entry._Item, _MultiInstance ? 1 : entry._Quantity, entry._UserInventoryID);
        // The first list isn't the child's choice, so only the screen itself speaks.
        if (mBuild > 1 && CustomAvatarState.mCurrentInstance != null)
            _CurrentSelectedTab?.OnItemReady(mItems.Count, pParentUI);
    }

    public virtual void OnItemLoaded(AvatarItemData itemData) { }

    public virtual void AddInventoryMenuWidget(ItemData item, int quantity, int userInventoryID)
    {
        var data = new AvatarItemData(this, item, quantity, userInventoryID);
        var widget = AddWidget("inventoryItem");
        widget.Owner.Active = true;
        data.pWidget = widget;
        widget.Name = item.ItemID.ToString(CultureInfo.InvariantCulture);
        widget.pData = data;
        data.ShowLoadingItem(true);
        data.LoadResource();
        if (IsWorn(item))
            Mark(widget);
    }

    /// <summary>Selects the item that the avatar is wearing now.</summary>
    public void MarkWorn() =>
        Mark(mChildWidgets.Find(widget => widget.pData is AvatarItemData { mItem: { } item } && IsWorn(item)));

    /// <summary>Adapts the pictures of heads and hair to the child's colors.</summary>
    public void FollowColors()
    {
        foreach (var widget in mChildWidgets)
            (widget.pData as AvatarItemData)?.FollowColors();
    }

    public virtual bool AllowDuplicateItems() => _CurrentSelectedTab?._DisplayDuplicateItems == true;

    /// <summary>Shows the id of the item to developers.</summary>
    protected override void OnHover(UIWidget widget, bool isHovering, PointerEvent eventData)
    {
        base.OnHover(widget, isHovering, eventData);
        if (!CommonInventoryData.pShowItemID || widget.FindWidget("TxtItemID") is not { } label)
            return;
        label.pVisible = isHovering;
        if (isHovering && widget.pData is AvatarItemData data)
            label.pText = data._ItemID.ToString(CultureInfo.InvariantCulture);
    }

    internal static bool IsWorn(ItemData item)
    {
        var type = AvatarData.GetItemPartType(item);
        if (AvatarDataPart.IsBare(item.AssetName))
            return !AvatarData.PartHasGeo(type);
        return AvatarData.pInstanceInfo.FindPart(type)?.Geometries is [var worn, ..]
            && worn == AvatarData.NameInRecord(item.AssetName)
            && CustomAvatarState.mCurrentInstance is { } look
            && look.GetData(AvatarData.GetPartInstanceName(type, 0), CustomAvatarState.pCustomAvatarSettings.DETAIL)
                is var colors
            && (
                AvatarData.NameInRecord(colors).Length == 0
                || colors == item.GetTextureName(AvatarData.pTextureSettings.TEXTURE_TYPE_STYLE)
            );
    }

    private void LoadStore()
    {
        var build = mBuild;
        ItemStoreDataLoader.Load(
            _StoreIDs[mCurrentStoreIndex],
            store =>
            {
                if (build == mBuild && this != null)
                    OnStoreLoaded(store);
            },
            -1
        );
    }

    // Only the first prerequisite counts.
    internal static bool IsUnlocked(ItemData item) =>
        item.Relationship?.FirstOrDefault(link => link.Type == "Prereq") is not { } needed
        || CommonInventoryData.pIsReady && CommonInventoryData.pInstance?.FindItem(needed.ItemId) != null
        || ParentData.pIsReady && ParentData.pInstance!.HasItem(needed.ItemId);

    /// <summary>An item of the list.</summary>
    public class ItemInfo(ItemData item, int quantity = 1, int userInventoryID = -1)
    {
        public ItemData _Item = item;
        public int _Quantity = quantity;

        /// <summary>Id of the row in the inventory; -1 for an item that the child doesn't own.</summary>
        public int _UserInventoryID = userInventoryID;

        public static string GetItemPartType(ItemData item)
        {
            var type = AvatarData.GetItemPartType(item);
            if (type.Length == 0)
                ZVDebug.LogError(" Item is not one of the avatar part type");
            return type;
        }
    }
}
