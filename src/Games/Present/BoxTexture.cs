namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>How a box is wrapped.</summary>
[SceneRecord]
public class BoxTexture
{
    public Color Paper;
    public Color Ribbon;
}
