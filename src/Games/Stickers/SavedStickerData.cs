namespace ZVQMiniGames.StickerBook;

/// <summary>One sticker of a page, and where it is.</summary>
[SceneRecord]
public class SavedStickerData
{
    public string _SpriteName = "";
    public string _WidgetName = "";
    public DroppedItem.Type _StickerType;
    public bool _IsUnlockedSticker;
    public Vector3 _Position;
}
