namespace ZVQMiniGames.StickerBook;

/// <summary>Saved sticker of a page. Unused, as pages aren't saved.</summary>
[SceneRecord]
public class SavedStickerData
{
    public string _SpriteName = "";
    public string _WidgetName = "";
    public DroppedItem.Type _StickerType;
    public bool _IsUnlockedSticker;
    public Vector3 _Position;
}
