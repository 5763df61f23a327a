namespace DEZidaz;

/// <summary>Steps for the wait lists of certain levels; without names, of all others.</summary>
[SceneRecord]
public class UserNotifyData
{
    public string _Description = "";
    public List<string> _Scenes = [];
    public List<SceneObject> _NotifyObjects = [];
}
