namespace ZVQMiniGames.PaintBy.Match;

public enum SwatchContentType
{
    TEXT,
    IMAGE,
}
