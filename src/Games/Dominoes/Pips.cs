namespace ZVQMiniGames.Dominoes;

/// <summary>Half a domino: a word, which can be read however the domino lies. Who touches it hears it.</summary>
public class Pips : ContentDisplayer
{
    private const float Width = .8f, SmallestLetters = .0014f, LargestLetters = .0042f, Step = .0001f;

    public Transform m_ContentContainer;
    public Quaternion m_LookAtRotation;
    [Usually("#")] public Collider m_Collider;

    /// <summary>Blinks below the word.</summary>
    public SceneObject _Flash;

    /// <summary>Where it lies on the board.</summary>
    public TileIndex pRelatedTileIndex { get; set; } = Board.Nowhere;

    public string pMatchID { get; private set; } = "";

    /// <summary>The question that its word came from.</summary>
    public Question? pData { get; private set; }

    public SoundClip? pClip { get; private set; }

    public void DoSetup(RhymData word)
    {
        (pMatchID, pData, pClip) = (word.pMatchId, word.pData, word.pClip);
        SetDisplayContent((Sprite?)null, word.pText);
        _Text!.CharacterSize = TextMeshUtil.GetBestFitCharacterSize(_Text, Width, word.pText, SmallestLetters, LargestLetters, Step);
        if (Get<ObjectClickable>() is { } clickable) clickable._ClickSound!._AudioClip = word.pClip;
    }

    public void SetDisable(bool isDisabled) => m_Collider.Enabled = !isDisabled;

    protected override void LateUpdate() => m_ContentContainer.Rotation = m_LookAtRotation;
}
