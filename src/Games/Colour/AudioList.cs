namespace ZVQMiniGames.ArtStudio;

/// <summary>Sounds and voices heard while a child paints.</summary>
[SceneRecord]
public class AudioList
{
    /// <summary>Loops for as long as a stroke lasts.</summary>
    public SoundClip? _PaintRollSFX;

    /// <summary>Praise for a child that has painted for a while.</summary>
    public SoundClip[] _PaintGoodVO = [];
    public SoundClip? _FillSFX;
    public SoundClip? _UndoSFX;
    public SoundClip? _NewStickerSelectedSFX;
    public SoundClip? _StickerStampSFX;
    public SoundClip? _DiscardDecalSFX;

    /// <summary>Said after every fifth sticker.</summary>
    public SoundClip? _Add5thDecalVO;

    /// <summary>Said when there is no room for another sticker.</summary>
    public SoundClip? _InvalidStickerStampVO;
}
