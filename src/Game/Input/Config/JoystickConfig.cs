namespace DEZidaz;

/// <summary>Input source: an on-screen joystick.</summary>
[SceneRecord]
public class JoystickConfig
{
    public JoystickPosition _Position;

    /// <summary>Archive that contains the joystick's template. If empty, the template is part of the program.</summary>
    public string _ResourcesPath = "";
    public string _PrefabName = "";
    public Values _Values = new();
}
