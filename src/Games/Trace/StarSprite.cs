namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>The looks of a level's star.</summary>
[SceneRecord]
public class StarSprite
{
    public Sprite? _DisabledStar, _InProgressStar, _CompletedStar;
}
