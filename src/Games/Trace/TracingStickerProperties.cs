namespace ZVQMiniGames.TraceMode;

/// <summary>Stickers with which the line is painted, and how they leave when it is complete.</summary>
[SceneRecord]
public class TracingStickerProperties
{
    public List<Template> _StickerSprites = [];
    public SoundClip? _StickerPasteSound;
    public SoundClip? _StickerAnimateSound;
    public StickerAnimBehaviour _StickerAnimBehaviour;

    /// <summary>In units per second.</summary>
    public float _PositionAnimSpeed = 120;

    /// <summary>Seconds between two stickers that leave.</summary>
    public float _AnimDelayBwAdjacentStickers = .05f;
}
