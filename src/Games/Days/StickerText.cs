namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>A date or the name of a day, and each place on the page.</summary>
public class StickerText : UIButton, ISticker
{
    [NotInScene] public int pStickerID { get; set; } = -1;

    [NotInScene] public SoundClip? pRolloverVo { get; set; }

    public void Initialize(string text, float width, float height, int stickerID)
    {
        (pStickerID, Owner.Name, pText) = (stickerID, "DefaultStickerName", text);
        (pSize, pLocalScale) = (new Vector2(width, height), Vector3.One);
    }
}
