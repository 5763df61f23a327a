namespace DEZidaz.Store;

/// <summary>The first egg is open to everyone.</summary>
public class UIStoreCategoryItemsMenuZVQ : UIStoreCategoryItemsMenu
{
    public List<int> m_FirstBuyEggsToUnlock = [];
    public int m_EggCategory;
    public string m_EggStoreName = "";

    public override UIWidget? CreateWidget(StoreItemData entry)
    {
        var hasNoPet = CommonInventoryData.pInstance?.GetItems(m_EggCategory) is null or [] && RaisedPetManager.pCurPetData == null;
        if (hasNoPet && pStoreInfo?._Name == m_EggStoreName && m_FirstBuyEggsToUnlock.Contains(entry._ItemData.ItemID)) entry.ForceUnlock();
        return base.CreateWidget(entry);
    }
}
