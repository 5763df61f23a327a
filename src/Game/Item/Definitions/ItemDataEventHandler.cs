namespace DEZidaz.Item;

/// <param name="dataItem">Null if there is no such item, or if the request has failed.</param>
public delegate void ItemDataEventHandler(int itemID, ItemData? dataItem, object? inUserData);
