namespace ZVQMiniGames.Dominoes;

/// <summary>Half a domino: a word, which can be read however the domino lies. Who touches it hears it.</summary>
public class Pips : ContentDisplayer
{
    private const float Width = .78f;
    private const float SmallestLetters = .0014f;
    private const float LargestLetters = .0058f;
    private const float LettersOfTwoLines = .0034f;
    private const float Step = .0001f;

    /// <summary>Characters.</summary>
    private const int LongSum = 5;

    public Transform m_ContentContainer;
    public Quaternion m_LookAtRotation;

    [Usually("#")]
    public Collider m_Collider;

    /// <summary>Blinks below the word.</summary>
    public SceneObject _Flash;

    /// <summary>Where it lies on the board.</summary>
    public TileIndex pRelatedTileIndex { get; set; } = Board.Nowhere;

    public string pMatchID { get; private set; } = "";

    /// <summary>The question that its word came from.</summary>
    public Question? pData { get; private set; }

    public SoundClip? pClip { get; private set; }

    public string pText { get; private set; } = "";

    public void DoSetup(RhymData word)
    {
        pMatchID = word.pMatchId;
        pData = word.pData;
        pClip = word.pClip;
        pText = word.pText;
        var all = Array.ConvertAll(word.pAll ?? [pText], Divide);
        SetDisplayContent((Sprite?)null, string.Join('\n', Divide(pText)));
        _Text!.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(
            _Text,
            Width,
            Lettering.FindWidest(all.SelectMany(lines => lines)),
            SmallestLetters,
            Array.Exists(all, lines => lines.Length > 1) ? LettersOfTwoLines : LargestLetters,
            Step
        );
        if (Get<ObjectClickable>() is { } clickable)
            clickable._ClickSound!._AudioClip = word.pClip;
        // Lies flat from the first picture on.
        LateUpdate();
    }

    public void SetDisable(bool isDisabled) => m_Collider.Enabled = !isDisabled;

    /// <summary>A long sum has two lines, so that it can be read.</summary>
    private static string[] Divide(string text)
    {
        var sign = text.Length < LongSum ? -1 : text.IndexOf('+', text.Length / 2);
        return sign < 0 ? [text] : [text[..sign], text[sign..]];
    }

    protected override void LateUpdate() => m_ContentContainer.Rotation = m_LookAtRotation;
}
