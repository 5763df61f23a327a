namespace DEZidaz;

/// <summary>Input source: a named axis of the platform, or the tilt of the device.</summary>
[SceneRecord]
public class MouseAccelerometerConfig
{
    public string _Name = "";
    public InputType _Type;
    public Values _Values = new();
}
