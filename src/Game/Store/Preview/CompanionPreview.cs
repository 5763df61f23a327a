namespace DEZidaz.Store;

/// <summary>Shows companions in the shop, and what they can wear; the pets say how.</summary>
public abstract class CompanionPreview : Component
{
    /// <summary>Its loading sign shows while a companion is made.</summary>
    [NotInScene]
    public StorePreview? pStorePreview { get; set; }

    /// <summary>The pet on show.</summary>
    [Living]
    public abstract Transform? pPreviewPet { get; }

    /// <summary>Whether an item is shown by a companion, not by itself.</summary>
    public abstract bool IsMeant(ItemData item);

    /// <summary>The child's own one comes.</summary>
    public abstract void LoadPet();

    public abstract void ShowPreview(StorePreviewPage pageItem);

    /// <summary>The child's own one stays, out of sight; all others go.</summary>
    public abstract void Reset();

    public abstract void OnPurchaseItem(ItemData itemData);
}
