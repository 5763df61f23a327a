/*
 * Gathers items under a category name; null is ignored, and an item added twice is listed twice.
 */
namespace DEZidaz.Store;

/// <summary>Items of one category in a store.</summary>
public class StoreCategoryData
{
    public string _CategoryName = "";
    public List<ItemData> _Items = [];

    public void AddData(List<ItemData>? inItems)
    {
        if (inItems != null)
            _Items.AddRange(inItems);
    }

    public void AddData(ItemData? inItem)
    {
        if (inItem != null)
            _Items.Add(inItem);
    }
}
