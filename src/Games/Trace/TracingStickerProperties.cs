namespace ZVQMiniGames.TraceMode;

/// <summary>What the line is painted with.</summary>
[SceneRecord]
public class TracingStickerProperties
{
    public List<Sprite> _StickerSprites = [];
    public SoundClip? _StickerPasteSound, _StickerAnimateSound;

    /// <summary>Seconds between one sticker's leaving and the next one's.</summary>
    public float _AnimDelayBwAdjacentStickers = .05f;
}
