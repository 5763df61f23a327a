namespace DEZidaz.Item;

/// <param name="dataItem">None if there is no such item, or if it can't be reached.</param>
public delegate void ItemDataEventHandler(int itemID, ItemData? dataItem, object? inUserData);
