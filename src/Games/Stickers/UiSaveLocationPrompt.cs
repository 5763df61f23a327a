namespace ZVQMiniGames.StickerBook;

/// <summary>Asks where a page is to be kept.</summary>
public class UiSaveLocationPrompt : UI
{
    public SoundClip? _PromptVO;
    public SceneObject? _MessageObject;
}
