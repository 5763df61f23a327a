namespace ZVQMiniGames.StickerBook;

/// <summary>A page as it could be kept.</summary>
[SceneRecord]
public class SavedStickers
{
    public List<SavedStickerData> _Stickers = [];
}
