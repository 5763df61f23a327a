/*
 * Callback that learns only whether a sale has succeeded.
 */
namespace DEZidaz;

public delegate void SellEventHandler(bool success);
