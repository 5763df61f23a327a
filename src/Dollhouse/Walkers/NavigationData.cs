namespace DEZidaz;

/// <summary>A room through which one can walk.</summary>
public class NavigationData(SceneObject room, List<Transform> markers)
{
    public readonly SceneObject _Room = room;
    public readonly List<Transform> _RoomMarkers = markers;
}
