namespace DEZidaz;

/// <summary>Definition of a named input. Its first active source wins: keys, joystick, gestures, axes, buttons.</summary>
[SceneRecord]
public class ZVInputInfo
{
    public string _Name = "";
    public SceneConfig _Scenes = new();
    public PlatformConfig _Platforms = new();
    public KeyConfig[] _Keys = [];
    public TouchConfig[] _Touches = [];
    public JoystickConfig _Joystick = new();
    public MouseAccelerometerConfig[] _MouseAccelerometer = [];
    public UIButtonConfig[] _UIButton = [];

    /// <summary>Axis that applies to all sources with several axes.</summary>
    public Axis _Axis;
    public bool _Draw;
}
