namespace DEZidaz;

/// <summary>Something to do in a pets' room, and where.</summary>
[SceneRecord]
public class InactiveWumbleActivity
{
    public InactiveWumbleState _Type;
    public Transform _Transform;

    /// <summary>Seconds.</summary>
    public MinMax _Duration = new(6, 12);
}
