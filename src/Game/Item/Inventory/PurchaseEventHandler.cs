namespace DEZidaz;

/// <param name="ret">Null if the server didn't reply.</param>
public delegate void PurchaseEventHandler(CommonInventoryResponse? ret);
