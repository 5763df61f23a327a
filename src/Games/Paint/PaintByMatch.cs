namespace ZVQMiniGames.PaintBy.Match;

/// <summary>A picture to paint, and its colors.</summary>
public class PaintByMatch
{
    public required Texture _OutlineImage;
    public Swatch[] _Swatches = [];
}
