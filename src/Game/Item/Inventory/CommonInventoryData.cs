namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>
/// Inventory of an account, grouped by category. Changes take effect here at once, and reach the server with the next save.
/// </summary>
[XmlRoot("CI")]
public partial class CommonInventoryData
{
    private const int NoCategory = -1;

    [XmlElement("uid")]
    public Guid UserID;

    /// <summary>Rows as they were loaded; removed ones stay here with a quantity of 0.</summary>
    [XmlElement("i")]
    public UserItemData[]? Item;

    /// <summary>Called when a reply has changed the inventory.</summary>
    public InventoryUpdateEventHandler? mUpdateCallback;

    // Rows by category, in the order in which the categories first occurred.
    private readonly OrderedDictionary<int, List<UserItemData>> mInventory = [];

    /// <summary>True if menus show the ids of items, for developers.</summary>
    public static bool pShowItemID { get; set; }

    /// <summary>Id of this container within the account.</summary>
    internal int mContainerId = 1;

    private IEnumerable<UserItemData> Rows => mInventory.SelectMany(category => category.Value);

    public UserItemData? FindItem(int itemID) => Rows.FirstOrDefault(row => row.Item?.ItemID == itemID);

    /// <summary>Returns the item's index in the list of its category, and that list; -1 if there is none.</summary>
    public int FindItem(int itemID, int categoryID, out List<UserItemData>? list)
    {
        list = null;
        if (categoryID != NoCategory)
            return mInventory.TryGetValue(categoryID, out list)
                ? list.FindIndex(row => row.Item?.ItemID == itemID)
                : -1;
        foreach (var (_, rows) in mInventory)
        {
            if (rows.FindIndex(row => row.Item?.ItemID == itemID) is not (>= 0 and var index))
                continue;
            list = rows;
            return index;
        }
        return -1;
    }

    public int FindItem(int itemID, out List<UserItemData>? list) => FindItem(itemID, NoCategory, out list);

    public int FindItemIndex(int itemID, int categoryID = NoCategory) => FindItem(itemID, categoryID, out _);

    public UserItemData? FindItemByUserInventoryID(int userInventoryID) =>
        Rows.FirstOrDefault(row => row.UserInventoryID == userInventoryID);

    /// <summary>Returns the row's index in the first list that contains it, and that list; -1 if there is none.</summary>
    public int FindItemByUserInventoryID(int userInventoryID, out List<UserItemData>? list)
    {
        list = mInventory.Values.FirstOrDefault(rows => rows.Exists(row => row.UserInventoryID == userInventoryID));
        return list?.FindIndex(row => row.UserInventoryID == userInventoryID) ?? -1;
    }

    /// <summary>Returns null for a category that never contained anything.</summary>
    public UserItemData[]? GetItems(int category) => mInventory.TryGetValue(category, out var rows) ? [.. rows] : null;

    public UserItemData[]? GetItems(int[]? categoryList) =>
        categoryList is { Length: > 0 }
            ? [.. categoryList.SelectMany(category => mInventory.TryGetValue(category, out var rows) ? rows : [])]
            : null;

    public int GetQuantity(int itemID) => FindItem(itemID)?.Quantity ?? 0;

    public bool HasCategory(int itemID, int categoryID) => FindItem(itemID)?.Item?.HasCategory(categoryID) == true;

    public ItemDataCategory[]? GetCategory(int itemID) => FindItem(itemID)?.Item?.Category;

    public string GetIcon(int itemID) => FindItem(itemID)?.Item?.IconName ?? "";

    /// <summary>
    /// True if the child and its parent together own the maximum quantity. Units of items that belong to the parent count only there. A
    /// bundle needs room for all of its items.
    /// </summary>
    public bool IsMaxCountInInventory(ItemData item)
    {
        if (item.pBundledItems?.Exists(IsMaxCountInInventory) == true)
            return true;
        if (item.InventoryMax <= 0)
            return false;
        var shared = ParentData.pInstance?.pInventory?.GetQuantity(item.ItemID) ?? 0;
        return shared + (item.HasAttribute("Parent") ? 0 : GetQuantity(item.ItemID)) >= item.InventoryMax;
    }

    /// <summary>Returns the owned item whose model is worn as a part of the avatar.</summary>
    public ItemData? GetItemDataFromGeometry(string[]? geometries, int categoryID) =>
        geometries is [var geometry, ..] ? FindDefinition(categoryID, item => HasGeometry(item, geometry)) : null;

    public ItemData? GetItemDataFromGeometryAndTexture(string[]? geometries, string[]? textures, int categoryID) =>
        geometries is [var geometry, ..] && textures is [var name, ..]
            ? FindDefinition(categoryID, item =>
                HasGeometry(item, geometry)
                && item.Texture?.Any(texture => texture.TextureName?.Contains(name, StringComparison.Ordinal) == true)
                    == true
            )
            : null;

    /// <summary>Adds a row to the lists of all categories of its item.</summary>
    public List<UserItemData>? AddToCategories(UserItemData? item)
    {
        if (item?.Item == null)
            return null;
        List<UserItemData>? last = null;
        foreach (var category in CategoriesOf(item))
        {
            if (!mInventory.TryGetValue(category, out last))
                mInventory.Add(category, last = []);
            last.Add(item);
        }
        return last;
    }

    /// <summary>Clears the inventory here, but not on the server.</summary>
    public void Clear() => mInventory.Clear();

    public void InitDefault() => Item = [];

    private static int[] CategoriesOf(UserItemData row) =>
        row.Item?.Category is { } categories
            ? Array.ConvertAll(categories, category => category.CategoryId)
            : [NoCategory];

    private static bool HasGeometry(ItemData item, string geometry) =>
        item.AssetName?.Contains(geometry, StringComparison.Ordinal) == true
        || item.Geometry2?.Contains(geometry, StringComparison.Ordinal) == true;

    private ItemData? FindDefinition(int category, Func<ItemData, bool> fits) =>
        mInventory.TryGetValue(category, out var rows)
            ? rows.Find(row => row.Item != null && fits(row.Item))?.Item
            : null;

    /// <summary>Removes units from a row, which leaves all lists when it is empty.</summary>
    private int Lower(UserItemData row, int quantity)
    {
        row.Quantity -= quantity;
        if (row.Quantity < 1)
            foreach (var category in CategoriesOf(row))
                if (mInventory.TryGetValue(category, out var rows))
                    rows.Remove(row);
        return row.Quantity;
    }
}
