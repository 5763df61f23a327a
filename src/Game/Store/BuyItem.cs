namespace DEZidaz.Store;

/// <summary>Item to buy, with its icon.</summary>
public record BuyItem(ItemData _Item, int _StoreID, Texture? _Icon, int _Quantity);
