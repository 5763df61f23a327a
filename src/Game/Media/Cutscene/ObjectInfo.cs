namespace DEZidaz.Cutscene;

/// <summary>Object that is hidden during a timeline, given directly or by name.</summary>
[SceneRecord]
public class ObjectInfo
{
    public string _ObjectName = "";
    public SceneObject? _Object;
}
