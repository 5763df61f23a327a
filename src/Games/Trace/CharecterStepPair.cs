namespace ZVQMiniGames.TraceMode;

/// <summary>Who goes along the line, and what it collects.</summary>
[SceneRecord]
public class CharecterStepPair
{
    public Sprite _StartMarker;
    public Sprite _StepCollectible;
}
