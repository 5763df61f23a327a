namespace ZVQMiniGames.TraceMode;

/// <summary>Character that follows the line, and what it collects.</summary>
[SceneRecord]
public class CharecterStepPair
{
    public Sprite? _StartMarker;

    /// <summary>Animated character used in place of the picture, where the screen has room for it.</summary>
    public Template? _Friend;
    public Sprite _StepCollectible;
}
