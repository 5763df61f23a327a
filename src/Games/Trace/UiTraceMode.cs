namespace ZVQMiniGames.TraceMode.Savandra;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Screen for tracing what a question shows. The strokes are attributes of the question, "Line 1", "Line 2" and so on, with points in
/// pixels of its picture. Older children trace each line twice, the second time with only its start shown.
/// </summary>
public partial class UiTraceMode : UILetterTrace
{
    private const string IntermediateAnalyticsKey = "LEVEL2";
    private const string AdvanceAnalyticsKey = "LEVEL3";

    /// <summary>Distance in pixels within which a tap counts as one on the start marker.</summary>
    private const float OnTheMarker = 2;

    /// <summary>Swaying of the traced picture: degrees to each side, and seconds for one movement.</summary>
    private const float DanceAngle = 7;
    private const float DancePace = .45f;

    public GameManager _GameManager;

    /// <summary>First and last level of every question.</summary>
    public TraceMode m_startTraceMode = TraceMode.Intermediate;
    public TraceMode m_endTraceMode = TraceMode.Intermediate;

    /// <summary>Seconds before the rhyme of a letter is heard.</summary>
    public float m_DelayFadeLetter = .5f;

    private bool mWasSong;
    private bool mShowUpperCaseLetters;

    /// <summary>Raised when the child has completed a line itself, not just seen it traced.</summary>
    public event Action? OnTracingDone;

    /// <summary>Wrong traces of the current question, by level.</summary>
    public Dictionary<string, int> pTracingAnalyticsData { get; } = [];

    protected override void Start()
    {
        base.Start();
        if (Enum.TryParse<TraceMode>(GameLevels.Get("Trace", "m_endTraceMode"), out var last))
            m_endTraceMode = last;
        FindStars();
    }

    public void Init(Question question)
    {
        ShowStars(false);
        var picture = question.Parts?.Find(part => part.AssetType == nameof(AssetType.Image))?.pTexture;
        if (picture == null)
            ZVDebug.Log("Image Asset not found");
        if (
            picture == null
            || !LayOut(
                picture,
                Enumerable
                    .Range(1, question.Attributes?.Count ?? 0)
                    .Select(number => question.GetAttribute($"Line {number}"))
                    .TakeWhile(line => line != null)!
            )
        )
        {
            TraceInitial(question.Name ?? "");
            return;
        }
        _UIShape._LetterVO = FindClip(question, "VO");
        _UIShape._SongVO = FindClip(question, "Song");
        _UIShape._PoemVO = FindClip(question, "Poem");
        Prepare();
    }

    /// <summary>Sets whether <see cref="ShowLetter"/> shows capital or small letters.</summary>
    public void SetCase(bool isUpper) => mShowUpperCaseLetters = isUpper;

    /// <summary>Shows a letter in place of the question's picture.</summary>
    public void ShowLetter(char letter)
    {
        if (pState == WidgetState.INTERACTIVE)
            LoadLetter(mShowUpperCaseLetters ? char.ToUpperInvariant(letter) : char.ToLowerInvariant(letter), _ =>
                SetCurrentTraceMode(m_startTraceMode, true)
            );
    }

    /// <summary>Skips to the next question.</summary>
    public void ShowNextLetter()
    {
        if (pState != WidgetState.INTERACTIVE)
            return;
        ClearParticles();
        TellComplete();
    }

    public override bool UnlockNextTraceMode() => mCurrentTracemode != m_endTraceMode && base.UnlockNextTraceMode();

    public override void OnWrongTrace()
    {
        var mode = mCurrentTracemode;
        base.OnWrongTrace();
        if (mode == TraceMode.Beginner)
            return;
        var key = mode == TraceMode.Advanced ? AdvanceAnalyticsKey : IntermediateAnalyticsKey;
        pTracingAnalyticsData[key] = pTracingAnalyticsData.GetValueOrDefault(key) + 1;
    }

    /// <summary>
    /// Two taps in a row beside the marker restart the stroke, without counting toward the help. Buttons can be tapped as often as anybody
    /// likes, and while one hand traces, the other may touch the screen.
    /// </summary>
    public void OnTap(int fingerId, Vector2 position)
    {
        if (
            ZVInput.GetTouchByFingerID(fingerId) is not { tapCount: > 1 } touch
            || pState != WidgetState.INTERACTIVE
            || mCurrentTracemode == TraceMode.Beginner
        )
            return;
        if (
            !_StartMarker.pVisible
            || _StartMarker.pIsAttachedToPointer
            || Vector2.Distance(_StartMarker.GetScreenPosition(), touch.position) <= OnTheMarker
            || TouchManager.pInstance?.TouchStartedOnUI(fingerId) == true
        )
            return;
        OnWrongTrace();
        mNumWrongTraces = 0;
    }

    /// <summary>Starts the celebration: the stickers leave, a letter's rhyme is heard, and the next line follows.</summary>
    public override void StartTraceModeTransition()
    {
        if (mCurrentTracemode == m_endTraceMode)
            _GameManager.LockAtTheEnd();
        mTraceData._Count++;
        mTraceData._Last3ModesPlayed.Add(mCurrentTracemode);
        mTraceData._NumTraceModesCompleted = Math.Max(mTraceData._NumTraceModesCompleted, (int)mCurrentTracemode);
        pState = WidgetState.NOT_INTERACTIVE;
        _StartMarker.pVisible = false;
        if (_Friend != null)
            _Friend.Dance();
        StartRoutine(Celebrate());
    }

    protected override void BeginTrace(TraceMode mode)
    {
        base.BeginTrace(mode);
        ShowStars(pHasStars);
    }

    private static SoundClip? FindClip(Question question, string kind) =>
        question.Parts?.Find(part => part.AssetSubType == kind)?.pVO;

    private void Prepare()
    {
        PickBackground();
        mIsAutoTraceComplete = false;
        mTraceData = new TraceData();
        mTraceHistory._TraceData.Add(mTraceData);
        if (pHasStars)
            SwirlInStars();
        else
            BeginTrace(m_startTraceMode);
    }

    /// <summary>Fallback for a question without strokes: traces the first letter of its name, or skips the question.</summary>
    private void TraceInitial(string name) => LoadLetter(name.FirstOrDefault(char.IsAsciiLetter, 'a'), isThere =>
        {
            if (isThere)
                Prepare();
            else
                TellComplete();
        });

    private IEnumerator Celebrate()
    {
        var time = 0f;
        FadeShape(_TraceEndColor.A, m_DelayFadeLetter);
        if (mCurrentTracemode != TraceMode.Beginner)
        {
            OnTracingDone?.Invoke();
            foreach (var painter in mTraceLineSteps)
                time = painter.AnimateAllStickers(time);
        }
        var latest = Clock.Game + time + m_DelayFadeLetter + _TraceModeTransition._RewardAnimDuration;
        ShowStars(pHasStars);
        Dance(true);
        yield return Wait.Seconds(m_DelayFadeLetter);
        if (mCurrentTracemode != TraceMode.Beginner && ChooseCompletionClip() is { } clip)
            yield return Speech.Say(clip);
        while (Clock.Game < latest)
            yield return null;
        Dance(false);
        var isLast = mCurrentTracemode == m_endTraceMode;
        if (isLast && pHasStars)
            yield return ShowerCoins();
        // The last picture of the game stays.
        if (!isLast || !_GameManager._ContentManager.pIsLastQuestion)
            FadeShape(isLast ? 0 : _TraceStartColor.A, _TraceModeTransition._LetterFadeDuration / 2);
        yield return Wait.Seconds(_TraceModeTransition._LetterFadeDuration / 2);
        _GameManager.SetAnswer();
        if (UnlockNextTraceMode())
        {
            pState = WidgetState.INTERACTIVE;
            ShowStars(pHasStars);
            yield break;
        }
        ClearParticles();
        TellComplete();
    }

    /// <summary>Makes the traced picture sway while its rhyme is heard, or stops it.</summary>
    private void Dance(bool isDancing)
    {
        Tween.Stop(_UIShape.Owner);
        var angle = Maths.AngleBetween(0, _UIShape.Transform.LocalEuler.Z);
        if (isDancing)
            Turn(angle, -DanceAngle, new TweenParam(DancePace / 2, EaseType.EaseOutSine, _ => Sway()));
        else
            Turn(angle, 0, new TweenParam(DancePace / 2, EaseType.EaseOutSine));

        void Sway() => Turn(-DanceAngle, DanceAngle, new TweenParam(DancePace, -1, true, EaseType.EaseInOutSine));

        void Turn(float from, float to, TweenParam param) =>
            Tween.RotateLocalTo(_UIShape.Owner, new Vector3(0, 0, from), new Vector3(0, 0, to), param);
    }

    /// <summary>Returns song and poem in turn, if there are both.</summary>
    private SoundClip? ChooseCompletionClip()
    {
        var song = _UIShape._SongVO;
        var poem = _UIShape._PoemVO;
        mWasSong = poem == null || song != null && !mWasSong;
        return mWasSong ? song : poem;
    }
}
