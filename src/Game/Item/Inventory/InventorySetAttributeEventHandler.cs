/*
 * Callback that learns only whether setting an attribute has succeeded.
 */
namespace DEZidaz;

public delegate void InventorySetAttributeEventHandler(bool success);
