namespace DEZidaz.Store;

/// <summary>An item, and the catalogue that offers it.</summary>
public record ItemDataStoreIDPair(ItemData _ItemData, int _StoreID);
