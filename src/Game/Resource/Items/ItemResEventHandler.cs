namespace DEZidaz;

/// <summary>Hears that an item's asset has arrived, or won't.</summary>
public delegate void ItemResEventHandler(ItemResNameData inData);
