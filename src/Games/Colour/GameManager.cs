namespace ZVQMiniGames.ArtStudio;

using System.Collections;

/// <summary>Each question is a page to colour. The child says itself when it is ready.</summary>
public class GameManager : QuestionGame
{
    /// <summary>After so many touches on the page the hand shows the way on.</summary>
    private const int Enough = 6;

    /// <summary>Seconds until somebody new is shown around, whoever still speaks.</summary>
    private const float LongestTask = 8;

    public UIMain _UIMain;
    public AudioList _AudioList;

    /// <summary>Each visit has the first one that the child hasn't finished.</summary>
    public TutorialManager[] m_TutorialManagerList = [];

    /// <summary>Seconds without a touch after which the time of painting stands still.</summary>
    public int _IdleTimeLimit = 10;
    public SoundClip? _DoneVO;

    private int mTimeTaken;
    private float mIdleTimer;
    private bool mIsTimePaused;
    private bool mIsIntroduced;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        !mIsIntroduced ? null
        : _UIMain.FindNext(Enough) is { } next ? (next, null)
        : null;

    /// <summary>The seconds that the child has painted on its last page.</summary>
    public override int GetScore() => Math.Max(mTimeTaken, 1);

    public void ResetIdleTime() => mIdleTimer = 0;

    /// <summary>The picture is ready.</summary>
    public void OnNextClick()
    {
        mTimeTaken = (int)MathF.Round(_UIGameHUD!.GetTimer());
        _UIMain.OnNext();
    }

    protected override void Start()
    {
        base.Start();
        _UIMain.SetSoundFX(_AudioList);
        _UIMain.OnNextClick += OnNextClick;
    }

    protected override void Update()
    {
        base.Update();
        if (Inputs.AnyHeld)
            ResetIdleTime();
        if (mIsTimePaused != mIdleTimer >= _IdleTimeLimit)
        {
            mIsTimePaused = !mIsTimePaused;
            _UIGameHUD!.PauseTimer(mIsTimePaused);
        }
        mIdleTimer += Clock.Delta;
    }

    /// <summary>Nothing on the page is wrong.</summary>
    protected override object? FindState() => null;

    protected override IEnumerator Ask(Question question)
    {
        if (question.GetPicture() == null)
        {
            ZVDebug.LogError("Orvalo Content Error!");
            yield break;
        }
        yield return _UIMain.ShowPage(question.FindPart(AssetType.Image)!, mPairData);
        _UIGameHUD!.SetTimer(0);
        _UIGameHUD.StartTimer();
        mIdleTimer = 0;
        mIsTimePaused = false;
        if (pIsFirstQuestion)
            StartRoutine(ShowAround());
        yield return Wait.Until(() => _UIMain.pIsFinished);
        TakePart(_UIMain, null, true, true);
        yield return Answered();
        yield return Admire(Speech.Say(_DoneVO));
    }

    /// <summary>What is explained lies before the child's eyes, so the page comes first.</summary>
    private IEnumerator ShowAround()
    {
        if (Array.Find(m_TutorialManagerList, one => one != null && !one.TutorialComplete()) is { } tutorial)
        {
            tutorial.Owner.Active = true;
            var latest = Clock.Game + LongestTask;
            while ((Speech.pIsSpeaking || !tutorial.pIsReady) && Clock.Game < latest)
                yield return null;
            // A child that paints already isn't interrupted; the tutorial comes another day.
            if (_UIMain.pChanges == 0)
                tutorial.PlayTutorial();
        }
        mIsIntroduced = true;
    }
}
