namespace ZVQMiniGames.StickerBook;

/// <summary>Prompt for a custom background. Not used by any scene.</summary>
public class UiCustomBgPrompt : UI
{
    public SceneObject? _MessageObject;
}
