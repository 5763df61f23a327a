namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>A letter's voices.</summary>
[SceneRecord]
public class LetterTileData
{
    public SoundClip? letterVO;
    public SoundClip? rollOverVO;
}
