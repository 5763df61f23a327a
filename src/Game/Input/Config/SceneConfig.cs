namespace DEZidaz;

/// <summary>Scenes in which an input works; all scenes if the list is empty. Parts of a listed name match as well.</summary>
[SceneRecord]
public class SceneConfig
{
    public GroupType _GroupType;
    public string[] _Scenes = [];
}
