/*
 * Holds the markers, walls and doorway of a stairway section and hands its saved door and lamp
 * states to SavedStates.Apply, which receives the field by reference and can keep its list there
 * between calls.
 */
namespace DEZidaz;

using ItemState = Dollhouse.ItemState;

/// <summary>Part of the staircase on one floor.</summary>
public class DollhouseStairway : Component
{
    [Usually("#LeftMarker")]
    public Transform _LeftMarker;

    [Usually("#RightMarker")]
    public Transform _RightMarker;

    [Usually("#DoorwayMarker")]
    public Transform _DoorwayMarker;
    public SceneObject? _DoorwayObject;
    public SceneObject? _LeftWallObject;
    public SceneObject? _RightWallObject;

    protected List<DHObjectClickableAnimate>? mObjectWithStates;

    public void SetRoomState(List<ItemState>? states) => SavedStates.Apply(Owner, states, ref mObjectWithStates);
}
