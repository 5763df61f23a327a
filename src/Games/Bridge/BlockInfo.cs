namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>Level data for one section of the bridge, between two pillars.</summary>
[SceneRecord]
public class BlockInfo
{
    /// <summary>In inches.</summary>
    public int _BlockLength;

    /// <summary>True if it is already built when the round starts.</summary>
    public bool _PreConstructed;
}
