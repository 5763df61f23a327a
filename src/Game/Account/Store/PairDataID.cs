namespace DEZidaz;

/// <summary>A record's number on the server and the names that stand for it.</summary>
[SceneRecord]
public class PairDataID
{
    public int _ID;
    public string[] _Keys = [];
}
