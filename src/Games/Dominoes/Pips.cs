namespace ZVQMiniGames.Dominoes;

/// <summary>Half a domino, with a word that stays upright however the domino is turned. Touching it speaks the word.</summary>
public class Pips : ContentDisplayer
{
    private const float Width = .78f;
    private const float SmallestLetters = .0014f;
    private const float LargestLetters = .0058f;
    private const float LettersOfTwoLines = .0034f;
    private const float Step = .0001f;

    public Transform m_ContentContainer;
    public Quaternion m_LookAtRotation;

    [Usually("#")]
    public Collider m_Collider;

    /// <summary>Light that blinks below the word.</summary>
    public SceneObject _Flash;

    /// <summary>The cell that this half covers.</summary>
    public TileIndex pRelatedTileIndex { get; set; } = Board.Nowhere;

    public string pMatchID { get; private set; } = "";

    /// <summary>The question that the word comes from.</summary>
    public Question? pData { get; private set; }

    public SoundClip? pClip { get; private set; }

    public string pText { get; private set; } = "";

    public void DoSetup(RhymData word)
    {
        pMatchID = word.pMatchId;
        pData = word.pData;
        pClip = word.pClip;
        pText = word.pText;
        var all = Array.ConvertAll(word.pAll ?? [pText], Lettering.Divide);
        SetDisplayContent((Sprite?)null, string.Join('\n', Lettering.Divide(pText)));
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
        // Apply the rotation now, so that it is right in the first frame.
        LateUpdate();
    }

    public void SetDisable(bool isDisabled) => m_Collider.Enabled = !isDisabled;

    protected override void LateUpdate() => m_ContentContainer.Rotation = m_LookAtRotation;
}
