namespace ZVQMiniGames.TraceMode;

/// <summary>Shows what is traced, and knows what it says.</summary>
public class UiTraceLetter : UIWidget
{
    /// <summary>Its name, and what is heard when it is done.</summary>
    public SoundClip? _LetterVO, _SongVO, _PoemVO;
}
