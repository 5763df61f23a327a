namespace DEZidaz;

[SceneRecord]
public class JoystickConfig
{
    public JoystickPosition _Position;

    /// <summary>The archive of the stick's template; without one it comes with the program.</summary>
    public string _ResourcesPath = "";
    public string _PrefabName = "";
    public Values _Values = new();
}
