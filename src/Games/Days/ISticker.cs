namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>What lies in the menu and on the page. The number tells what belongs where.</summary>
public interface ISticker
{
    int pStickerID { get; set; }

    /// <summary>Its name.</summary>
    SoundClip? pRolloverVo { get; set; }
}
