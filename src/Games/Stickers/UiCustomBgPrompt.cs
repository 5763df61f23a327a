namespace ZVQMiniGames.StickerBook;

/// <summary>Asks for a background of the child's own.</summary>
public class UiCustomBgPrompt : UI
{
    public SceneObject? _MessageObject;
}
