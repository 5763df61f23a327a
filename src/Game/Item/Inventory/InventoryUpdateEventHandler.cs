/*
 * Callback without arguments, so listeners must look up what changed.
 */
namespace DEZidaz;

public delegate void InventoryUpdateEventHandler();
