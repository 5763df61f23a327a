namespace ZVQMiniGames.TraceMode;

/// <summary>What the line is painted with, and how that leaves in the end.</summary>
[SceneRecord]
public class TracingStickerProperties
{
    public List<Template> _StickerSprites = [];
    public SoundClip? _StickerPasteSound;
    public SoundClip? _StickerAnimateSound;
    public StickerAnimBehaviour _StickerAnimBehaviour;

    /// <summary>Units a second.</summary>
    public float _PositionAnimSpeed = 120;

    /// <summary>Seconds between one sticker's leaving and the next one's.</summary>
    public float _AnimDelayBwAdjacentStickers = .05f;
}
