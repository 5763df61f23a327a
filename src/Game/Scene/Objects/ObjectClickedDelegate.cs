/*
 * Gives handlers one signature: they take a scene object and return nothing.
 */
namespace DEZidaz;

public delegate void ObjectClickedDelegate(SceneObject inObject);
