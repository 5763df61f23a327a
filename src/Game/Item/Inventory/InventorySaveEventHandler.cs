namespace DEZidaz;

/// <param name="commonInventoryResponse">None if nothing had to be saved, or if the server gave no answer.</param>
public delegate void InventorySaveEventHandler(
    bool success,
    object? inUserData,
    CommonInventoryResponse? commonInventoryResponse
);
