namespace ZVQMiniGames.ArtStudio;

using System.Collections;

/// <summary>
/// Manager of the painting game: the child colors one page for each question, and decides by itself when it is finished.
/// </summary>
public class GameManager : QuestionGame
{
    /// <summary>Number of changes to the page after which the hint's hand points at the button that leads on.</summary>
    private const int Enough = 6;

    /// <summary>Longest time that the tutorial waits for other voices, in seconds.</summary>
    private const float LongestTask = 8;

    /// <summary>Key in the child's record for the seconds spent on the page that it has left unfinished.</summary>
    private const string SpentKey = "Studio_Seconds";

    public UIMain _UIMain;
    public AudioList _AudioList;

    /// <summary>Each visit plays the first one that the child hasn't completed.</summary>
    public TutorialManager[] m_TutorialManagerList = [];

    /// <summary>Seconds without a touch after which the painting timer is paused.</summary>
    public int _IdleTimeLimit = 10;
    public SoundClip? _DoneVO;

    private int mTimeTaken;

    /// <summary>The page that the visit began with, and the seconds spent on it before.</summary>
    private PaintPage? mPage;
    private int mSpentBefore;
    private float mIdleTimer;
    private bool mIsTimePaused;
    private bool mIsIntroduced;

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        !mIsIntroduced ? null
        : _UIMain.FindNext(Enough) is { } next ? (next, null)
        : null;

    /// <summary>Seconds that the child has painted on its last page.</summary>
    public override int GetScore() => Math.Max(mTimeTaken, 1);

    public void ResetIdleTime() => mIdleTimer = 0;

    /// <summary>Called when the child says that its picture is finished.</summary>
    public void OnNextClick()
    {
        mTimeTaken = pTimeSpent;
        _UIMain.OnNext();
    }

    public override void OnExit()
    {
        KeepTime();
        base.OnExit();
    }

    protected override void OnQuit()
    {
        KeepTime();
        base.OnQuit();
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

    /// <summary>No touch is aimless here, so none brings up a hint.</summary>
    protected override object? FindState() => null;

    protected override IEnumerator Ask(Question question)
    {
        if (question.GetPicture() == null)
        {
            ZVDebug.LogError("Orvalo Content Error!");
            yield break;
        }
        yield return _UIMain.ShowPage(question.FindPart(AssetType.Image)!, mPairData);
        mPage = _UIMain.pPage!;
        mSpentBefore = mPage.pSlot < 0 ? 0 : mPairData?.GetIntValue(SpentKey, 0) ?? 0;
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

    /// <summary>Seconds spent on the page. A picture from the wall has been paid for already, so only this visit counts.</summary>
    private int pTimeSpent => (int)MathF.Round(_UIGameHUD!.GetTimer()) + (_UIMain.pPage == mPage ? mSpentBefore : 0);

    /// <summary>The coins depend on the time, also if the picture is finished on a later visit.</summary>
    private void KeepTime()
    {
        if (_UIMain.pPage == mPage && !_UIMain.pIsFinished && _UIMain.pChanges > 0)
            mPairData?.SetValueAndSave(SpentKey, $"{pTimeSpent}");
    }

    /// <summary>Routine (a coroutine) that starts the tutorial once the page is shown and the task has been spoken.</summary>
    private IEnumerator ShowAround()
    {
        if (Array.Find(m_TutorialManagerList, one => one != null && !one.TutorialComplete()) is { } tutorial)
        {
            tutorial.Owner.Active = true;
            var latest = Clock.Game + LongestTask;
            while ((Speech.pIsSpeaking || !tutorial.pIsReady) && Clock.Game < latest)
                yield return null;
            // A child that is already painting isn't interrupted; the tutorial comes on a later visit.
            if (_UIMain.pChanges == 0)
            {
                tutorial.PlayTutorial();
                // The hint would point at something else than the introduction is about.
                while (tutorial.OrNull() is ArtStudioTutorialManager shown && shown.m_PopupMenuReference == null)
                    yield return null;
            }
        }
        mIsIntroduced = true;
    }
}
