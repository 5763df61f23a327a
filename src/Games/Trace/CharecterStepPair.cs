namespace ZVQMiniGames.TraceMode;

/// <summary>Who goes along the line, and what it collects.</summary>
[SceneRecord]
public class CharecterStepPair
{
    public Sprite? _StartMarker;

    /// <summary>A living one in place of the picture, where the screen has room for it.</summary>
    public Template? _Friend;
    public Sprite _StepCollectible;
}
