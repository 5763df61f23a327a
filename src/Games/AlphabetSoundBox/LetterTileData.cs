namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>What is said and shown of a letter.</summary>
[SceneRecord]
public class LetterTileData
{
    public SoundClip? letterVO;

    /// <summary>The letter with a word: "B, as in ball."</summary>
    public SoundClip? rollOverVO;
    public Sprite? picture;
}
