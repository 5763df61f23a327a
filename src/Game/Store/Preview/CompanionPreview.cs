namespace DEZidaz.Store;

/// <summary>Base class for the preview of companions and of what they can wear. The pets implement it.</summary>
public abstract class CompanionPreview : Component
{
    /// <summary>Preview whose loading indicator is visible while a companion is being created.</summary>
    [NotInScene]
    public StorePreview? pStorePreview { get; set; }

    /// <summary>Companion that is being shown.</summary>
    [Living]
    public abstract Transform? pPreviewPet { get; }

    /// <summary>True if an item is shown by a companion instead of by itself.</summary>
    public abstract bool IsMeant(ItemData item);

    /// <summary>Shows the child's own companion.</summary>
    public abstract void LoadPet();

    public abstract void ShowPreview(StorePreviewPage pageItem);

    /// <summary>Hides the child's own companion, and removes all others.</summary>
    public abstract void Reset();

    public abstract void OnPurchaseItem(ItemData itemData);
}
