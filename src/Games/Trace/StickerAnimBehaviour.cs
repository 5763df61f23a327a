namespace ZVQMiniGames.TraceMode;

public enum StickerAnimBehaviour
{
    FlyAround,
    Bounce,
}
