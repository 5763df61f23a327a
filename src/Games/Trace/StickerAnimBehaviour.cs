namespace ZVQMiniGames.TraceMode;

/// <summary>How the stickers leave when the line is complete.</summary>
public enum StickerAnimBehaviour
{
    FlyAround,
    Bounce,
}
