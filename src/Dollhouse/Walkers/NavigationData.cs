namespace DEZidaz;

/// <summary>Room as a destination for characters, with the points where they can go.</summary>
public class NavigationData(SceneObject room, List<Transform> markers)
{
    public readonly SceneObject _Room = room;
    public readonly List<Transform> _RoomMarkers = markers;
}
