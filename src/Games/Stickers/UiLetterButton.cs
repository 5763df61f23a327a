namespace ZVQMiniGames.StickerBook;

/// <summary>A letter to tap, with all that it can say.</summary>
public class UiLetterButton : UIButton
{
    public SoundClip? _LetterSong;
    public SoundClip? _LetterPoem;
    public SoundClip? _LetterPronounciation;
    public SoundClip? _HostVO;
}
