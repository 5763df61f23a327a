namespace ZVQMiniGames.Sequence;

/// <summary>One thing of the row that belongs in order.</summary>
public class AnswerSequence
{
    /// <summary>Characters.</summary>
    private const int LongWord = 7;

    public DEZidaz.Content.Asset? pAsset { get; set; }
    public DisplayType _DisplayType;
    public SoundClip? _AudioClip;

    /// <summary>Fills a gap; gone once it was reported as right.</summary>
    public string? _AnswerID;

    /// <summary>It needs a wider card than others.</summary>
    public static bool IsLongWord(DEZidaz.Content.Asset? asset) =>
        asset?.Description?.Length >= LongWord && asset.pTexture == null;

    public enum DisplayType
    {
        DISPLAY = 0,

        /// <summary>The child has to find it.</summary>
        HIDE = 1,

        /// <summary>A gap that shows faintly what belongs there.</summary>
        HINT = 2,
        DISTRACTOR = 3,
    }
}
