namespace ZVQMiniGames.StickerBook;

/// <summary>Saved page of the sticker book. Unused, as pages aren't saved.</summary>
[SceneRecord]
public class SavedStickers
{
    public List<SavedStickerData> _Stickers = [];
}
