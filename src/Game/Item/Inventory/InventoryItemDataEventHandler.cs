namespace DEZidaz;

/// <param name="dataItem">The row that got the units; without a definition if there is no such item.</param>
public delegate void InventoryItemDataEventHandler(UserItemData dataItem, object? inUserData);
