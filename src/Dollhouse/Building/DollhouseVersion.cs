namespace DEZidaz;

/// <summary>Version of the saved houses: the migration steps that lead up to it.</summary>
[SceneRecord]
public class DollhouseVersion
{
    public bool _Enable = true;
    public List<VersionAction> _Actions = [];
}
