namespace DEZidaz;

/// <summary>The scenes in which an input works. Parts of names count; no names mean everywhere.</summary>
[SceneRecord]
public class SceneConfig
{
    public GroupType _GroupType;
    public string[] _Scenes = [];
}
