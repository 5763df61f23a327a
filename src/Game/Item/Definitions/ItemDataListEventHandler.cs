namespace DEZidaz.Item;

/// <param name="itemID">Id of the bundle.</param>
public delegate void ItemDataListEventHandler(List<ItemData>? dataItems, int itemID);
