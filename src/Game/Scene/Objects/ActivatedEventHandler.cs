/*
 * Signature of the handlers of ObjectClickable.OnActivated, which receive the activated object.
 */
namespace DEZidaz;

public delegate void ActivatedEventHandler(SceneObject inObject);
