namespace DEZidaz.Cutscene;

/// <summary>What is hidden during a timeline: an object, or whichever bears the name by then.</summary>
[SceneRecord]
public class ObjectInfo
{
    public string _ObjectName = "";
    public SceneObject? _Object;
}
