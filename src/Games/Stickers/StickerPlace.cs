namespace ZVQMiniGames.StickerBook;

/// <summary>Background of a page that asks what belongs in a place.</summary>
[SceneRecord]
public class StickerPlace
{
    /// <summary>Voice-over that asks for the things, such as "Find things that belong in the kitchen."</summary>
    public string _Question = "";
    public Sprite _Background;
}
