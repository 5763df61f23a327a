namespace DEZidaz;

/// <summary>Room as the building rules see it: its object and its bounds.</summary>
public class RoomInfo
{
    public SceneObject _Object;
    public Bounds _Bounds;

    /// <summary>True if the room is to the left of the stairs, where x is positive.</summary>
    internal bool IsLeft => _Bounds.Max.X > 0;
}
