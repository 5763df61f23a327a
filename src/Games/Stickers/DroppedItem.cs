namespace ZVQMiniGames.StickerBook;

/// <summary>A sticker on the page, or on its way there.</summary>
public class DroppedItem
{
    public required UIWidget _Widget;
    public Type _Type;
    public string _FilePath = "";

    public enum Type
    {
        Sticker,
        Photo,
    }
}
