namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>A sticker in the menu or on the page. Its ID tells where it belongs.</summary>
public interface ISticker
{
    int pStickerID { get; set; }

    /// <summary>Clip with the sticker's name.</summary>
    SoundClip? pRolloverVo { get; set; }
}
