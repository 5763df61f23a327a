namespace ZVQMiniGames.StickerBook;

/// <summary>A letter to tap, with all that it can say.</summary>
public class UiLetterButton : UIButton
{
    public SoundClip? _LetterSong, _LetterPoem, _LetterPronounciation, _HostVO;
}
