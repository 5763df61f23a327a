namespace DEZidaz;

/// <summary>One named input with all its sources. The first that gives something wins: keys, stick, gestures, axes, buttons.</summary>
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

    /// <summary>For all sources with several axes.</summary>
    public Axis _Axis;
    public bool _Draw;
}
