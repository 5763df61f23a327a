namespace DEZidaz;

/// <summary>A room through which one can walk.</summary>
public class NavigationData(SceneObject room, NavigationSurface? surface, List<Transform> markers)
{
    public readonly SceneObject _Room = room;
    public readonly NavigationSurface? _Surface = surface;
    public readonly List<Transform> _RoomMarkers = markers;
}
