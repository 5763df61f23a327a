namespace DEZidaz;

/// <summary>A room as the house's rules see it.</summary>
public class RoomInfo
{
    public SceneObject _Object;
    public Bounds _Bounds;

    /// <summary>Left of the stairs, which is where x grows.</summary>
    internal bool IsLeft => _Bounds.Max.X > 0;
}
