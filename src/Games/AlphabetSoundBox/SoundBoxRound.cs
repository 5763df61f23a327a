namespace ZVQMiniGames.SoundBox.Alphabet;

/// <summary>Leads through one round: different letters, one after another, then the reward.</summary>
public class SoundBoxRound : Component
{
    public UIMain _Main;
    public int _Questions = 8;

    /// <summary>Seconds of quiet between the praise and what follows.</summary>
    public float _Breath = .4f;

    private int mAsked;
    private float mQuiet;

    protected override void Start()
    {
        for (var i = 0; i < _Main._LetterTileData.Length; i++) _Main.mLetterList.Add($"{(char)('A' + i)}");
    }

    protected override void Update()
    {
        if (ResourceManager.pLevelLoadingScreen || _Main.mCurrentQuestionNum < mAsked) return;
        if (mAsked > 0 && (mQuiet += Clock.Delta) < _Breath) return;
        mQuiet = 0;
        if (mAsked++ < _Questions)
        {
            _Main.ReadContent();
            _Main.mLetterList.Remove($"{_Main.pAskedLetter}");
            return;
        }
        Enabled = false;
        _Main.EndRound();
    }
}
