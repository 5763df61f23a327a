namespace DEZidaz;

[SceneRecord]
public class DollhouseVersion
{
    public bool _Enable = true;
    public List<VersionAction> _Actions = [];
}
