namespace ZVQMiniGames.TraceMode;

using System.Text.Json;
using ZVQMiniGames.TraceMode.Savandra;

/// <summary>
/// A letter or shape that a finger follows, stroke by stroke. Somebody goes along the line and collects what lies there; whoever leaves
/// the line begins the stroke again, and after a few times a finger helps. Derived screens bring the strokes and what comes after them.
/// </summary>
public partial class UILetterTrace : UI
{
    /// <summary>Points that are nearer to each other lie in one heap.</summary>
    private const float Crowded = 36;

    /// <summary>Seconds between the points that appear.</summary>
    public float _AppearTime = .25f;

    public UiAnimatedFinger _AnimatedFingerUI;
    public float _FingerMoveTime = .25f;

    /// <summary>The points lie below it.</summary>
    public UIWidget _StepsParent;
    public UIWidget _StartMarker;

    /// <summary>Goes along with the start marker.</summary>
    public TraceFriend? _Friend;
    public SoundClip? _WrongTraceSFX;
    public SoundClip? _MarkerAppearSFX;
    public SoundClip? _MarkerReachedSFX;
    public SoundClip? _MarkerPressSFX;

    /// <summary>Shows what is traced.</summary>
    public UiTraceLetter _UIShape;
    public UiTraceLetterMarker _PositionMarkerTemplate;
    public List<CharecterStepPair> _CharecterStepSprite;

    /// <summary>The painted stickers lie below it.</summary>
    public SceneObject _DrawParticlesParent;

    /// <summary>Paints one stroke.</summary>
    public Template _DrawTraceLine;
    public List<TracingStickerProperties> _StickerPropertiesList;
    public float _TraceLetterScale = 1;
    public TraceModeTransition _TraceModeTransition = new();

    /// <summary>Another place for each question, if there are any.</summary>
    public List<TraceTheme> _TraceThemes;
    public UIWidget? _BackgroundTexture;

    /// <summary>Colours of the letter or shape: while it is traced, and when it is done.</summary>
    public Color _TraceStartColor = new(1, 1, 1, .3f);
    public Color _TraceEndColor = Color.White;

    /// <summary>Up to which parts of a stroke a finger helps.</summary>
    public List<float> _ResetPercentages = [.25f, .5f, .75f];

    /// <summary>The first visit: a finger traces everything once before the child does.</summary>
    public TutorialManager? _TutorialManager;

    /// <summary>Wrong traces in a child's very first game, after which a finger shows each stroke.</summary>
    public int m_TriesToActivateTraceHint = 3;

    /// <summary>Wrong traces before it does.</summary>
    public int m_TriesToActivateAssist = 3;

    /// <summary>Wrong traces before it traces the whole stroke, so that everybody comes to the end.</summary>
    public int m_TriesToShowAll = 5;

    protected readonly Dictionary<int, TraceLetterStep> mLetterData = [];
    protected readonly List<TraceLineObjectPainter> mTraceLineSteps = [];
    protected readonly TraceHistory mTraceHistory = new();
    protected TraceData mTraceData = new();
    protected TraceMode mCurrentTracemode;

    /// <summary>Counted from 1.</summary>
    protected int mCurrentStep = 1;
    protected int mNextMarkerIndex = 1;
    protected int mNumWrongTraces;
    protected int mMaxTracedIndex;

    /// <summary>The first game's help has been given.</summary>
    protected bool mIsAutoTraceComplete;

    private readonly List<int> mMarkersShown = [];
    private readonly List<int> mBackgroundsShown = [];
    private TracingStickerProperties? mCurrTracingStickerProperties;
    private bool mIsAutoTrace;
    private HintManager? mHints;

    /// <summary>All is traced.</summary>
    public event Action? onGameComplete;

    public int pNextMarkerIndex => mNextMarkerIndex;

    /// <summary>The picture of what is traced.</summary>
    private Graphic? mSprite => _UIShape._RawImageBackground;

    public List<UiTraceLetterMarker> GetCurrentStepMarkerList() =>
        mLetterData.TryGetValue(mCurrentStep, out var step) ? step._Items : [];

    /// <summary>A hand goes along the rest of the stroke, or taps a dot.</summary>
    public void ShowWayOn(HintManager hints)
    {
        if (FindMove() == null)
            return;
        mHints = hints;
        if (IsDot)
            hints.ShowTap(_StartMarker.pPosition, Transform);
        else
            hints.ShowWay(GetWayOn(), Transform);
    }

    /// <summary>From the start marker through all points that are left.</summary>
    public List<Vector3> GetWayOn() =>
        [
            _StartMarker.pPosition,
            .. GetCurrentStepMarkerList().Skip(mNextMarkerIndex).Select(marker => marker.pPosition),
        ];

    /// <summary>The start marker, and the next point for it; a dot has none.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove() =>
        pState != WidgetState.INTERACTIVE ? null
        : IsDot ? (_StartMarker.Owner, null)
        : CanTrace ? (_StartMarker.Owner, GetCurrentStepMarkerList()[mNextMarkerIndex].Owner)
        : null;

    private bool IsDot => _StartMarker.pVisible && GetCurrentStepMarkerList().Count == 1;

    /// <summary>Begins again at the first stroke.</summary>
    public void SetCurrentTraceMode(TraceMode traceMode, bool forcedReset)
    {
        if (traceMode == mCurrentTracemode && !forcedReset)
            return;
        ResetCurrentTraceModeSettings();
        mCurrentTracemode = traceMode;
        ClearStepStickers();
        ClearParticles();
        if (mSprite.OrNull() is { } picture)
        {
            picture.Get<AnimSpriteAlpha>().OrNull()?.Stop();
            picture.Color = _TraceStartColor;
        }
        mCurrentStep = 1;
        PickMarkerSticker();
        ShowStep(1);
    }

    /// <summary>False after the last mode.</summary>
    public virtual bool UnlockNextTraceMode()
    {
        if (mCurrentTracemode == TraceMode.Advanced)
            return false;
        SetCurrentTraceMode(mCurrentTracemode + 1, false);
        return true;
    }

    /// <summary>Puts the start marker where the stroke begins, and shows its way.</summary>
    public void ShowStep(int stepIndex)
    {
        mNextMarkerIndex = 1;
        if (!mLetterData.TryGetValue(stepIndex, out var step))
        {
            ZVDebug.LogError($"Invalid Step Index : {stepIndex}");
            return;
        }
        _StartMarker.DetachFromPointer();
        _StartMarker.Transform.LocalPosition = mJudgedPlace = PlaceOf(step._Items[0]);
        _StartMarker.pVisible = true;
        CreateDrawParticles();
        if (mCurrentTracemode == TraceMode.Advanced)
            return;
        for (var i = 1; i < step._Items.Count; i++)
            if (!step._Items[i].pVisible && !IsCrowded(step._Items, i))
                step._Items[i].Show(i * _AppearTime, i % 3 == 0 ? _MarkerAppearSFX : null);
    }

    /// <summary>Where a stroke goes back over itself, a point waits until it is the next one: two rows in one lane show no way.</summary>
    private bool IsCrowded(List<UiTraceLetterMarker> points, int index) =>
        points.Take(index).Any(point => Vector3.Distance(PlaceOf(point), PlaceOf(points[index])) < Crowded);

    public void HideStep(int stepIndex)
    {
        if (mLetterData.TryGetValue(stepIndex, out var step))
            step._Items.ForEach(marker => marker.Hide());
        else
            ZVDebug.LogError($"Invalid Step Index : {stepIndex}");
    }

    /// <summary>Hides the points of all strokes.</summary>
    public void ClearStepStickers()
    {
        foreach (var step in mLetterData.Keys)
            HideStep(step);
    }

    public void OnMarkerReached()
    {
        if (_MarkerReachedSFX != null && mNextMarkerIndex % 2 == 0)
            SoundChannel.Play(_MarkerReachedSFX, Effects.Pool, false);
        var markers = GetCurrentStepMarkerList();
        if (mNextMarkerIndex < markers.Count)
            markers[mNextMarkerIndex].Hide();
        if (++mNextMarkerIndex >= markers.Count)
            ShowNextStep();
        else if (mCurrentTracemode != TraceMode.Advanced && !markers[mNextMarkerIndex].pVisible)
            markers[mNextMarkerIndex].ForceLetterMarkerVisible();
    }

    public virtual void ShowNextStep()
    {
        if (mTraceLineSteps.ElementAtOrDefault(mCurrentStep - 1) is { } painter && painter != null)
        {
            painter._TrackInput = false;
            painter.SpawnLineEndSticker(PlaceOf(GetCurrentStepMarkerList()[^1]));
        }
        mNumWrongTraces = 0;
        mMaxTracedIndex = 0;
        mNextMarkerIndex = 1;
        RemoveHint(TraceHint.All);
        mCurrentStep++;
        _StartMarker.DetachFromPointer();
        _AnimatedFingerUI.StopAnim();
        if (mIsGuiding)
            GuideOn();
        else if (mLetterData.ContainsKey(mCurrentStep))
            ShowStep(mCurrentStep);
        else
            StartTraceModeTransition();
    }

    /// <summary>All strokes are done.</summary>
    public virtual void StartTraceModeTransition() { }

    /// <summary>The stroke begins again.</summary>
    public virtual void OnWrongTrace()
    {
        RemoveHint(TraceHint.ShowMarker);
        if (_Friend != null)
            _Friend.ShakeOff();
        mNumWrongTraces++;
        mMaxTracedIndex = Math.Max(mMaxTracedIndex, mNextMarkerIndex - 1);
        if (_StartMarker.pIsAttachedToPointer && _WrongTraceSFX != null)
            SoundChannel.Play(_WrongTraceSFX, Effects.Pool, false);
        if (mTraceLineSteps.Count >= mCurrentStep)
        {
            mTraceLineSteps[mCurrentStep - 1].ClearAllStickers();
            Destroy(mTraceLineSteps[mCurrentStep - 1].Owner);
            mTraceLineSteps.RemoveAt(mCurrentStep - 1);
        }
        if (
            FUEManager.pInstance != null
            && !FUEManager.pIsComplete
            && mNumWrongTraces >= m_TriesToActivateTraceHint
            && mCurrentTracemode == TraceMode.Intermediate
            && !mIsAutoTraceComplete
        )
        {
            mCurrentTracemode = TraceMode.Beginner;
            mIsAutoTraceComplete = true;
        }
        var helped =
            mCurrentTracemode != TraceMode.Beginner && mNumWrongTraces >= m_TriesToActivateAssist && !mIsAutoTrace
                ? GetMaxResetPercentageMarkerIndex()
                : 0;
        mIsAutoTrace |= helped > 0;
        ShowStep(mCurrentStep);
        if (helped > 0)
            ShowHowToTrace(helped + 1);
    }

    /// <summary>How far a finger helps: as far as the child had come already.</summary>
    public int GetMaxResetPercentageMarkerIndex()
    {
        var count = GetCurrentStepMarkerList().Count;
        if (mNumWrongTraces >= m_TriesToShowAll)
            return count - 1;
        return _ResetPercentages
            .Select(part => (int)(part * count))
            .Where(index => index <= mMaxTracedIndex)
            .DefaultIfEmpty()
            .Max();
    }

    /// <summary>A finger traces so many points of the stroke.</summary>
    public void ShowHowToTrace(int count) =>
        _AnimatedFingerUI.ShowHowToTrace([.. GetCurrentStepMarkerList().Take(count).Select(PlaceOf)], _FingerMoveTime);

    public virtual void OnFingerDone()
    {
        mIsAutoTrace = false;
        if (mTraceLineSteps.ElementAtOrDefault(mCurrentStep - 1) is { } painter && painter != null)
            painter._ForceTrack = false;
    }

    public void PickMarkerSticker()
    {
        if (PickAnother(_CharecterStepSprite, mMarkersShown) is not { } pair)
            return;
        _StartMarker.pSprite = pair._StartMarker;
        if (_Friend != null)
            _Friend.Show(pair._Friend);
        foreach (var marker in mLetterData.Values.SelectMany(step => step._Items))
            marker.pSprite = pair._StepCollectible;
    }

    public void PickBackground()
    {
        if (PickAnother(_TraceThemes, mBackgroundsShown) is not { } theme)
            return;
        if (_BackgroundTexture != null)
            _BackgroundTexture.pSprite = theme._Background;
        _TraceStartColor = theme._LineColor;
        _UIShape.pTextureColor = _TraceStartColor;
        if (
            theme._AmbientMusic != null
            && SoundChannel.Play(theme._AmbientMusic, SoundChannel.MusicPool, true) is { } channel
        )
            channel.pLoop = true;
    }

    /// <summary>Fades what is traced.</summary>
    protected void FadeShape(float alpha, float seconds)
    {
        if (mSprite.OrNull() is not { } picture)
            return;
        var fade = picture.Get<AnimSpriteAlpha>();
        if (fade == null)
            fade = picture.Owner.Add<AnimSpriteAlpha>();
        fade._Mode = Mode.FORWARD_ONESHOT;
        fade.AnimateTo(alpha, seconds);
    }

    /// <summary>Shows a picture and lays out its strokes; each is a list of points in its pixels. False if there are none.</summary>
    protected bool LayOut(Texture picture, IEnumerable<string> strokes)
    {
        ClearStepData();
        mLetterData.Clear();
        _UIShape.pTexture = picture;
        _UIShape.pTextureColor = _TraceStartColor;
        _UIShape.pVisible = true;
        _UIShape.pRectTransform!.SizeDelta = new Vector2(picture.Width, picture.Height) * _TraceLetterScale;
        foreach (var stroke in strokes)
        {
            var points = ReadPoints(stroke);
            if (points.Count == 0)
                continue;
            var step = mLetterData[mLetterData.Count + 1] = new TraceLetterStep();
            foreach (var point in points)
            {
                var marker = (UiTraceLetterMarker)_PositionMarkerTemplate.Duplicate();
                _StepsParent.AddWidget(marker);
                marker.Transform.LocalPosition =
                    new Vector3(point.X - picture.Width / 2f, picture.Height / 2f - point.Y, 0) * _TraceLetterScale;
                marker.Hide();
                step._Items.Add(marker);
            }
        }
        return mLetterData.Count > 0;
    }

    /// <summary>None, with a log line, if they can't be read.</summary>
    private static List<Vector2> ReadPoints(string stroke)
    {
        try
        {
            using var points = JsonDocument.Parse(stroke);
            return
            [
                .. points
                    .RootElement.EnumerateArray()
                    .Select(point => new Vector2(
                        point.GetProperty("x").GetSingle(),
                        point.GetProperty("y").GetSingle()
                    )),
            ];
        }
        catch (Exception problem)
            when (problem is JsonException or InvalidOperationException or KeyNotFoundException or FormatException)
        {
            Log.Error($"A stroke can't be read: {stroke}");
            return [];
        }
    }

    /// <summary>Another one than before, until all have had their turn.</summary>
    private static T? PickAnother<T>(List<T> all, List<int> shown)
        where T : class
    {
        if (all.Count == 0)
            return null;
        if (shown.Count >= all.Count)
            shown.Clear();
        var free = Enumerable.Range(0, all.Count).Except(shown).ToList();
        shown.Add(free[Chance.Range(0, free.Count)]);
        return all[shown[^1]];
    }

    protected void TellComplete() => onGameComplete?.Invoke();

    protected void ResetCurrentTraceModeSettings()
    {
        if (_StickerPropertiesList.Count == 0)
        {
            ZVDebug.LogError("Sticker Properties are missing!");
            return;
        }
        mCurrTracingStickerProperties = _StickerPropertiesList[Chance.Range(0, _StickerPropertiesList.Count)];
        _AnimatedFingerUI.StopAnim();
        _StartMarker.pState = WidgetState.INTERACTIVE;
        mIdleTime = 0;
        mNumWrongTraces = 0;
        RemoveHint(TraceHint.All);
    }

    /// <summary>Removes the strokes.</summary>
    protected virtual void ClearStepData() => _StepsParent.ClearChildren();

    protected void ClearParticles()
    {
        foreach (var painter in mTraceLineSteps)
        {
            painter.ClearAllStickers();
            Destroy(painter.Owner);
        }
        mTraceLineSteps.Clear();
        TraceLineObjectPainter.Reset();
    }

    protected Vector3 PlaceOf(UiTraceLetterMarker marker) => marker.Transform.LocalPosition;

    protected override void Start()
    {
        base.Start();
        ListenToGuide();
        TouchManager.OnFingerDownEvent += OnFingerDown;
        TouchManager.OnFingerUpEvent += OnFingerUp;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TouchManager.OnFingerDownEvent -= OnFingerDown;
        TouchManager.OnFingerUpEvent -= OnFingerUp;
    }

    protected override void Update()
    {
        base.Update();
        mIdleTime = _AnimatedFingerUI.pVisible || _StartMarker.pIsAttachedToPointer ? 0 : mIdleTime + Clock.Delta;
        if (_AnimatedFingerUI.pVisible || _StartMarker.pIsAttachedToPointer)
            UpdateMarkerPosition();
        // The finger that helps now is enough.
        if (_AnimatedFingerUI.pVisible)
            mHints.OrNull()?.Stop();
        UpdateHints();
    }

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (widget != _StartMarker)
            return;
        if (!isPressed)
        {
            // The place where the finger is lifted counts, too.
            if (_StartMarker.pIsAttachedToPointer)
                UpdateMarkerPosition();
            _StartMarker.DetachFromPointer();
            return;
        }
        if (_MarkerPressSFX != null)
            SoundChannel.Play(_MarkerPressSFX, Effects.Pool, false);
        if (mCurrentTracemode == TraceMode.Advanced && !mShownHints.HasFlag(TraceHint.ShowLetter))
            FadeShape(0, .5f);
        if (mCurrentTracemode == TraceMode.Beginner)
            ShowHowToTrace(GetCurrentStepMarkerList().Count);
        else
            _StartMarker.AttachToPointer(eventData.Pointer);
        if (GetCurrentStepMarkerList().Count == 1)
            OnMarkerReached();
    }

    private void CreateDrawParticles()
    {
        var painter = _DrawTraceLine.Copy(_DrawParticlesParent).Get<TraceLineObjectPainter>()!;
        painter._ParentTransform = _DrawParticlesParent;
        painter._TracingStickerProperties = mCurrTracingStickerProperties;
        painter._ForceTrack = mCurrentTracemode == TraceMode.Beginner || mIsAutoTrace;
        painter.pTransformToFollow = _StartMarker;
        mTraceLineSteps.Add(painter);
    }
}
