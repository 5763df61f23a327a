namespace DEZidaz;

/// <summary>Called when an item's asset has been loaded, or has failed to load.</summary>
public delegate void ItemResEventHandler(ItemResNameData inData);
