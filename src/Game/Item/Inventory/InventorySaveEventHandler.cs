namespace DEZidaz;

/// <param name="commonInventoryResponse">Null if there was nothing to save, or if the server didn't reply.</param>
public delegate void InventorySaveEventHandler(
    bool success,
    object? inUserData,
    CommonInventoryResponse? commonInventoryResponse
);
