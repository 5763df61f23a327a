namespace DEZidaz.CommonInventory;

/// <summary>Item to choose from.</summary>
/// <param name="_Item">Definition of the item.</param>
/// <param name="_Quantity">Number of available units.</param>
/// <param name="_UserInventoryID">Id of the row in the inventory; -1 for an item that the child doesn't own.</param>
public record ItemInfo(ItemData _Item, int _Quantity = 1, int _UserInventoryID = -1);
