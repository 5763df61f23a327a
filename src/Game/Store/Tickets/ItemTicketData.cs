/*
 * Picks the items for one shelf and shows them as widgets in m_Menu. AddItemToList collects
 * candidates that fit the price range and categories, split into unlocked and locked ones. AddItem
 * shuffles both lists once, then draws from them until the shelf is full or the drawing ends.
 * ReInit empties the shelf but not the lists, so a refill starts from the same order.
 */
namespace ZVQMiniGames;

using DEZidaz;
using DEZidaz.Store;

/// <summary>Shelf of the prize stand: a few random items of about the same price.</summary>
[SceneRecord]
public class ItemTicketData
{
    /// <summary>Lowest price on the shelf.</summary>
    public float _MinCost;

    /// <summary>Highest price on the shelf.</summary>
    public float _MaxCost;

    /// <summary>Probability that a place goes to an item that the child has unlocked.</summary>
    public float _UnlockedItemsProbability = 1;
    public UIWidget? m_TxtTicketValue;
    public LocaleString m_Text = new("");
    public UIMenu m_Menu;
    /// <summary>
    /// An item needs at least one of these, so a shelf with an empty list accepts nothing.
    /// </summary>
    public int[] m_Categories = [];
    public int m_NumItems = 3;

    private const string LockIcon = "Lock";

    // Candidates with the stores that sell them, in shuffled order.
    private readonly List<(ItemData Item, int Store)> mUnlockedItemData = [];
    private readonly List<(ItemData Item, int Store)> mLockedItemData = [];
    /// <summary>
    /// Number of widgets added since the last ReInit.
    /// </summary>
    private int mAddedItems;
    private bool mIsShuffled;

    /// <summary>
    /// The count starts at 0 and grows by one with each widget, so it can't skip past m_NumItems.
    /// </summary>
    public bool IsFilled() => mAddedItems == m_NumItems;

    /// <summary>
    /// Both limits belong to the range: with 10 and 20, items for 10 and for 20 fit. This goes by
    /// Cost, while the widget shows GetFinalCost.
    /// </summary>
    public bool IsCostExist(ItemData itemData) => itemData.Cost >= _MinCost && itemData.Cost <= _MaxCost;

    public bool IsCategoryExist(ItemData itemData) => Array.Exists(m_Categories, itemData.HasCategory);

    public bool IsValidItem(ItemData itemData) => IsCostExist(itemData) && IsCategoryExist(itemData);

    /// <summary>Clears the shelf, but keeps the candidates and their order.</summary>
    public void ReInit()
    {
        mAddedItems = 0;
        m_Menu.ClearChildren();
    }

    public void AddItemToList(ItemData itemData, int storeId, StoreMenuItemData? selectedCategory, StoreInfo? storeInfo)
    {
        // An item enters the lists once, judged by its ItemID. Offering the same items again
        // therefore leaves the shuffled order alone.
        if (
            !IsValidItem(itemData)
            || mUnlockedItemData.Concat(mLockedItemData).Any(known => known.Item.ItemID == itemData.ItemID)
        )
            return;
        (
            IsLocked(new StoreItemData(itemData, storeId), selectedCategory, storeInfo, out _)
                ? mLockedItemData
                : mUnlockedItemData
        ).Add((itemData, storeId));
    }

    public void RemoveItem(ItemData itemData)
    {
        // An item is in one list at most, so the locked ones are searched only if nothing was
        // removed from the others.
        if (mUnlockedItemData.RemoveAll(known => known.Item.ItemID == itemData.ItemID) == 0)
            mLockedItemData.RemoveAll(known => known.Item.ItemID == itemData.ItemID);
    }

    /// <summary>Fills the shelf. Its clicks are handled by the whole menu.</summary>
    public void AddItem(UIStoreCategoryItemsMenu menu, StoreMenuItemData? selectedCategory, StoreInfo? storeInfo)
    {
        if (!mIsShuffled)
            ShuffleItemDataList();
        // Positions of the next candidates. They start at 0 in each call, so a cleared shelf
        // begins with the same candidates again.
        var unlocked = 0;
        var locked = 0;
        while (!IsFilled())
        {
            // A number is drawn only while unlocked items remain. With a probability of .75, draws
            // of .2, .9 and .5 give an unlocked, a locked and an unlocked item.
            if (unlocked < mUnlockedItemData.Count && Chance.Value <= _UnlockedItemsProbability)
                Show(mUnlockedItemData[unlocked++]);
            else if (locked < mLockedItemData.Count)
                Show(mLockedItemData[locked++]);
            else
                break;
        }

        void Show((ItemData Item, int Store) chosen)
        {
            var widget = m_Menu.AddWidget(chosen.Item.ItemName ?? "");
            widget.pEventTarget = menu.pEventReceiver;
            if (m_TxtTicketValue != null)
                m_TxtTicketValue.pText = m_Text.GetLocalizedString();
            var entry = new StoreItemData(chosen.Item, chosen.Store)
            {
                PurchaseStoreType = StoreMenuItemData.StoreType.GameStore,
                pWidget = widget,
            };
            // Entry and widget refer to each other, so whoever handles a click can get from the
            // widget to the item.
            widget.pData = entry;
            widget.pText = $"{chosen.Item.GetFinalCost()}";
            var isLocked = IsLocked(entry, selectedCategory, storeInfo, out var required);
            // A widget without a child of this name simply shows no lock.
            if (widget.FindWidget(LockIcon) is { } sign && sign != null)
            {
                sign.pVisible = isLocked;
                sign.pText = required > 0 ? $"{required}" : "";
            }
            entry.LoadResource();
            mAddedItems++;
        }
    }

    public void ShuffleItemDataList()
    {
        mIsShuffled = true;
        Utilities.Shuffle(mUnlockedItemData);
        Utilities.Shuffle(mLockedItemData);
    }

    private static bool IsLocked(
        StoreItemData entry,
        StoreMenuItemData? selectedCategory,
        StoreInfo? storeInfo,
        out int required
    )
    {
        // Stays 0 if the category's filter turns the rank check off, since IsRankLocked isn't
        // called then. Without a category the check is made, and without store information it uses
        // rank type 0.
        required = 0;
        return selectedCategory is not { _Filter._DisableRankCheck: true }
            && entry.IsRankLocked(out required, storeInfo?._RankTypeID ?? 0);
    }
}
