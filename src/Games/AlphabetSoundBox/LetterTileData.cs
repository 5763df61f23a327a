namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>Recordings and picture for one letter.</summary>
[SceneRecord]
public class LetterTileData
{
    public SoundClip? letterVO;

    /// <summary>The letter with an example word: "B, as in ball."</summary>
    public SoundClip? rollOverVO;
    public Sprite? picture;
}
