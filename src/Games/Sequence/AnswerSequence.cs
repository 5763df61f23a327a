namespace ZVQMiniGames.Sequence;

/// <summary>One item in a row that has to be put in order.</summary>
public class AnswerSequence
{
    /// <summary>Number of characters from which a word counts as long.</summary>
    private const int LongWord = 7;

    public DEZidaz.Content.Asset? pAsset { get; set; }
    public DisplayType _DisplayType;
    public SoundClip? _AudioClip;

    /// <summary>ID of the answer that fills this gap; null once it has been reported.</summary>
    public string? _AnswerID;

    /// <summary>Returns true if the word needs a wider card.</summary>
    public static bool IsLongWord(DEZidaz.Content.Asset? asset) =>
        asset?.Description?.Length >= LongWord && asset.pTexture == null;

    /// <summary>How an item of the row is shown.</summary>
    public enum DisplayType
    {
        DISPLAY = 0,

        /// <summary>Gap that the child has to fill.</summary>
        HIDE = 1,

        /// <summary>Gap that shows faintly what belongs there.</summary>
        HINT = 2,
        DISTRACTOR = 3,
    }
}
