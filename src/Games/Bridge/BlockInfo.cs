namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>A part of the bridge between two pillars.</summary>
[SceneRecord]
public class BlockInfo
{
    /// <summary>Inches.</summary>
    public int _BlockLength;

    /// <summary>It stands already.</summary>
    public bool _PreConstructed;
}
