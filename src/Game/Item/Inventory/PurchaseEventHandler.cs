namespace DEZidaz;

/// <param name="ret">None if the server gave no answer.</param>
public delegate void PurchaseEventHandler(CommonInventoryResponse? ret);
