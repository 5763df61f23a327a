namespace ZVQMiniGames.ArtStudio;

/// <summary>What is heard while a child paints.</summary>
[SceneRecord]
public class AudioList
{
    /// <summary>As long as a stroke lasts.</summary>
    public SoundClip? _PaintRollSFX;

    /// <summary>Said to who has painted for a while.</summary>
    public SoundClip[] _PaintGoodVO = [];
    public SoundClip? _FillSFX;
    public SoundClip? _UndoSFX;
    public SoundClip? _NewStickerSelectedSFX;
    public SoundClip? _StickerStampSFX;
    public SoundClip? _DiscardDecalSFX;

    /// <summary>For every fifth sticker, and when there is no room for another.</summary>
    public SoundClip? _Add5thDecalVO;
    public SoundClip? _InvalidStickerStampVO;
}
