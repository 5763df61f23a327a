namespace DEZidaz.CommonInventory;

/// <summary>Something to choose from.</summary>
/// <param name="_Item">What it is.</param>
/// <param name="_Quantity">How many there are.</param>
/// <param name="_UserInventoryID">The row that it is taken from; -1 for what the child doesn't hold.</param>
public record ItemInfo(ItemData _Item, int _Quantity = 1, int _UserInventoryID = -1);
