namespace DEZidaz.Item;

/// <param name="itemID">The bundle's own.</param>
public delegate void ItemDataListEventHandler(List<ItemData>? dataItems, int itemID);
