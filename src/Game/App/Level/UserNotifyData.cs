namespace DEZidaz;

/// <summary>Steps for some levels; without names, for all others.</summary>
[SceneRecord]
public class UserNotifyData
{
    public string _Description = "";
    public List<string> _Scenes = [];
    public List<SceneObject> _NotifyObjects = [];
}
