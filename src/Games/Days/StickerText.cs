namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>Widget for a date or the name of a day. Used for stickers and for the places on the page.</summary>
public class StickerText : UIButton, ISticker
{
    private const int Large = 42;
    private const int Small = 19;

    [NotInScene]
    public int pStickerID { get; set; } = -1;

    [NotInScene]
    public SoundClip? pRolloverVo { get; set; }

    public void Initialize(string text, float width, float height, int stickerID)
    {
        pStickerID = stickerID;
        Owner.Name = "DefaultStickerName";
        pText = text;
        pSize = new Vector2(width, height);
        pLocalScale = Vector3.One;
    }

    /// <summary>Moves the date into its corner while a picture lies on it.</summary>
    public void MakeRoom(bool isTaken) =>
        (_Text!.Size, _Text.Alignment) = isTaken
            ? (Small, TextAlignment.UpperLeft)
            : (Large, TextAlignment.MiddleCenter);
}
