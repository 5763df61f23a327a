namespace ZVQMiniGames.PaintBy.Match;

/// <summary>The picture of a game and its colours.</summary>
public class PaintByMatch
{
    public required Texture _OutlineImage;
    public Swatch[] _Swatches = [];
}
