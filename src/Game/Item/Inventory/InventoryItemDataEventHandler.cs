namespace DEZidaz;

/// <param name="dataItem">Row to which the units were added. Its item is null if that doesn't exist.</param>
public delegate void InventoryItemDataEventHandler(UserItemData dataItem, object? inUserData);
