namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>The looks of a level's star.</summary>
[SceneRecord]
public class StarSprite
{
    public Sprite? _DisabledStar;
    public Sprite? _InProgressStar;
    public Sprite? _CompletedStar;
}
