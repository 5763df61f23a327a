namespace ZVQMiniGames.StickerBook;

/// <summary>Prompt for the place where a page is saved. Not used by any scene.</summary>
public class UiSaveLocationPrompt : UI
{
    public SoundClip? _PromptVO;
    public SceneObject? _MessageObject;
}
