namespace DEZidaz;

/// <summary>A pool of channels that the player's switch for music or sound mutes.</summary>
[SceneRecord]
public class PoolInfo
{
    public string _Name = "";
    public PoolGroup _Group;
}
