namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Colors of a box.</summary>
[SceneRecord]
public class BoxTexture
{
    public Color Paper;
    public Color Ribbon;
}
