namespace DEZidaz;

/// <summary>Activity of a pet in its room, with the position for it.</summary>
[SceneRecord]
public class InactiveWumbleActivity
{
    public InactiveWumbleState _Type;
    public Transform _Transform;

    /// <summary>Range of the duration, in seconds.</summary>
    public MinMax _Duration = new(6, 12);
}
