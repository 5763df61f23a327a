namespace DEZidaz.Store;

/// <summary>Something to buy, with its picture.</summary>
public record BuyItem(ItemData _Item, int _StoreID, Texture? _Icon, int _Quantity);
