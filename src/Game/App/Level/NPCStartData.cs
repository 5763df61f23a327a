namespace DEZidaz;

/// <summary>Start position of a character. Scenes may set it, but it has no effect.</summary>
[SceneRecord]
public class NPCStartData
{
    public string _Name = "";
    public SceneObject? _Marker;
}
