namespace ZVQMiniGames.StickerBook;

/// <summary>Button with the sounds of a letter. Not used by any scene.</summary>
public class UiLetterButton : UIButton
{
    public SoundClip? _LetterSong;
    public SoundClip? _LetterPoem;
    public SoundClip? _LetterPronounciation;
    public SoundClip? _HostVO;
}
