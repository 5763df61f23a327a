namespace ZVQMiniGames.TraceMode.Savandra;

/// <summary>Sprites for the star of a level.</summary>
[SceneRecord]
public class StarSprite
{
    public Sprite? _DisabledStar;
    public Sprite? _InProgressStar;
    public Sprite? _CompletedStar;
}
