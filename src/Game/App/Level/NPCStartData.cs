namespace DEZidaz;

[SceneRecord]
public class NPCStartData
{
    public string _Name = "";
    public SceneObject? _Marker;
}
