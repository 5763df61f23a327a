namespace ZVQMiniGames.TraceMode;

using System.Text.Json;
using ZVQMiniGames.TraceMode.Savandra;

/// <summary>
/// Base of the tracing screens: a finger follows a letter or shape stroke by stroke, and a character collects things along the line.
/// Leaving the line restarts the stroke; after several mistakes an animated finger helps. Derived classes define the strokes and what comes
/// after them.
/// </summary>
public partial class UILetterTrace : UI
{
    /// <summary>Distance in units below which two points overlap.</summary>
    private const float Crowded = 36;

    /// <summary>Distance in units to which a start marker that is dragged comes closer to the finger.</summary>
    private const float NearFinger = 40;

    /// <summary>Seconds between the points as they appear.</summary>
    public float _AppearTime = .25f;

    public UiAnimatedFinger _AnimatedFingerUI;
    public float _FingerMoveTime = .25f;

    /// <summary>Parent of the points.</summary>
    public UIWidget _StepsParent;
    public UIWidget _StartMarker;

    /// <summary>Animated character that goes along with the start marker.</summary>
    public TraceFriend? _Friend;
    public SoundClip? _WrongTraceSFX;
    public SoundClip? _MarkerAppearSFX;
    public SoundClip? _MarkerReachedSFX;
    public SoundClip? _MarkerPressSFX;

    /// <summary>Shows the letter or shape.</summary>
    public UiTraceLetter _UIShape;
    public UiTraceLetterMarker _PositionMarkerTemplate;
    public List<CharecterStepPair> _CharecterStepSprite;

    /// <summary>Parent of the painted stickers.</summary>
    public SceneObject _DrawParticlesParent;

    /// <summary>Template of the painter for one stroke.</summary>
    public Template _DrawTraceLine;
    public List<TracingStickerProperties> _StickerPropertiesList;
    public float _TraceLetterScale = 1;
    public TraceModeTransition _TraceModeTransition = new();

    /// <summary>Backgrounds; each question gets another one, if there are any.</summary>
    public List<TraceTheme> _TraceThemes;
    public UIWidget? _BackgroundTexture;

    /// <summary>Colors of the letter or shape: while it is traced, and when it is done.</summary>
    public Color _TraceStartColor = new(1, 1, 1, .3f);
    public Color _TraceEndColor = Color.White;

    /// <summary>Parts of a stroke up to which the animated finger may help.</summary>
    public List<float> _ResetPercentages = [.25f, .5f, .75f];

    /// <summary>Tutorial on the first visit, in which a finger traces everything once.</summary>
    public TutorialManager? _TutorialManager;

    /// <summary>Wrong traces in a child's very first game after which a finger demonstrates each stroke.</summary>
    public int m_TriesToActivateTraceHint = 3;

    /// <summary>Wrong traces after which the animated finger helps with a part of the stroke.</summary>
    public int m_TriesToActivateAssist = 3;

    /// <summary>Wrong traces after which the animated finger traces the whole stroke, so that every child reaches the end.</summary>
    public int m_TriesToShowAll = 5;

    protected readonly Dictionary<int, TraceLetterStep> mLetterData = [];
    protected readonly List<TraceLineObjectPainter> mTraceLineSteps = [];
    protected readonly TraceHistory mTraceHistory = new();
    protected TraceData mTraceData = new();
    protected TraceMode mCurrentTracemode;

    /// <summary>Number of the current stroke, from 1.</summary>
    protected int mCurrentStep = 1;
    protected int mNextMarkerIndex = 1;
    protected int mNumWrongTraces;
    protected int mMaxTracedIndex;

    /// <summary>True once the special help of the first game has been given.</summary>
    protected bool mIsAutoTraceComplete;

    /// <summary>Finger that drags the start marker, and the offset from there to the marker.</summary>
    private (int Finger, Vector2 Offset) mGrip;

    private readonly List<int> mMarkersShown = [];
    private readonly List<int> mBackgroundsShown = [];
    private TracingStickerProperties? mCurrTracingStickerProperties;
    private bool mIsAutoTrace;
    private HintManager? mHints;

    /// <summary>Raised when everything has been traced.</summary>
    public event Action? onGameComplete;

    public int pNextMarkerIndex => mNextMarkerIndex;

    /// <summary>The picture of the letter or shape.</summary>
    private Graphic? mSprite => _UIShape._RawImageBackground;

    public List<UiTraceLetterMarker> GetCurrentStepMarkerList() =>
        mLetterData.TryGetValue(mCurrentStep, out var step) ? step._Items : [];

    /// <summary>Shows a hand that traces the rest of the stroke, or taps a dot.</summary>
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

    /// <summary>Positions from the start marker through all remaining points.</summary>
    public List<Vector3> GetWayOn() =>
        [
            _StartMarker.pPosition,
            .. GetCurrentStepMarkerList().Skip(mNextMarkerIndex).Select(marker => marker.pPosition),
        ];

    /// <summary>The start marker, and the next point to which it is dragged; a dot has none.</summary>
    public (SceneObject What, SceneObject? Where)? FindMove() =>
        pState != WidgetState.INTERACTIVE ? null
        : IsDot ? (_StartMarker.Owner, null)
        : CanTrace ? (_StartMarker.Owner, GetCurrentStepMarkerList()[mNextMarkerIndex].Owner)
        : null;

    private bool IsDot => _StartMarker.pVisible && GetCurrentStepMarkerList().Count == 1;

    /// <summary>Changes the mode and starts again with the first stroke.</summary>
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

    /// <summary>Goes on to the next mode. Returns false after the last one.</summary>
    public virtual bool UnlockNextTraceMode()
    {
        if (mCurrentTracemode == TraceMode.Advanced)
            return false;
        SetCurrentTraceMode(mCurrentTracemode + 1, false);
        return true;
    }

    /// <summary>Puts the start marker at the beginning of a stroke and shows its points.</summary>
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
            if (IsCrowded(step._Items, i))
                step._Items[i].Hide();
            else if (!step._Items[i].pVisible)
                step._Items[i].Show(i * _AppearTime, i % 3 == 0 ? _MarkerAppearSFX : null);
    }

    /// <summary>
    /// Returns true if a point overlaps an earlier one because the stroke runs back over itself. Such a point stays hidden until it is
    /// next: two rows of points in one place would be confusing.
    /// </summary>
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
        // A whole letter is a single touch, so the hand doesn't wait for its end.
        mHints.OrNull()?.Relent();
        if (_MarkerReachedSFX != null && mNextMarkerIndex % 2 == 0)
            SoundChannel.Play(_MarkerReachedSFX, Effects.Pool, false);
        var markers = GetCurrentStepMarkerList();
        if (mNextMarkerIndex < markers.Count)
            markers[mNextMarkerIndex].Hide();
        if (++mNextMarkerIndex >= markers.Count)
            ShowNextStep();
        else if (
            (mCurrentTracemode != TraceMode.Advanced || mShownHints.HasFlag(TraceHint.ShowMarker))
            && !markers[mNextMarkerIndex].pVisible
        )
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

    /// <summary>Called when all strokes are complete.</summary>
    public virtual void StartTraceModeTransition() { }

    /// <summary>Called when the finger has left the line. Restarts the stroke.</summary>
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

    /// <summary>
    /// Index of the last point that the animated finger traces: about as far as the child has come or, after many mistakes, the whole
    /// stroke.
    /// </summary>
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

    /// <summary>Lets the animated finger trace the first points of the stroke.</summary>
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

    /// <summary>Fades the picture of the letter or shape.</summary>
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

    /// <summary>
    /// Shows a picture and creates the points of its strokes, each of which is a JSON array of points in pixels. Returns false if there are
    /// none.
    /// </summary>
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

    /// <summary>Parses the points of a stroke. Logs an error and returns an empty list if that isn't possible.</summary>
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

    /// <summary>Picks a random element, none of them twice until all have been used.</summary>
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

    /// <summary>Removes the points of all strokes.</summary>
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
        if (_StartMarker.pIsAttachedToPointer)
            MoveMarker();
        if (_AnimatedFingerUI.pVisible || _StartMarker.pIsAttachedToPointer)
            UpdateMarkerPosition();
        // The animated finger replaces any other hint.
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
            // Check the position where the finger was lifted, too.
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
            PickUpMarker(eventData);
        if (GetCurrentStepMarkerList().Count == 1)
            OnMarkerReached();
    }

    private void PickUpMarker(PointerEvent press)
    {
        var finger = _StartMarker.ScreenToUIPoint(new Vector3(press.Position, 0));
        mGrip = (press.Pointer, _StartMarker.pPosition.AsVector2() - finger);
        MoveMarker();
    }

    /// <summary>
    /// Lets the start marker follow the finger. Children pick up the pet on it by its head, which is beside the line. So the marker doesn't jump to
    /// the finger, but comes closer only as it moves on.
    /// </summary>
    private void MoveMarker()
    {
        var moved = Vector3.Distance(_StartMarker.Transform.LocalPosition, mJudgedPlace);
        if (mGrip.Offset.Length() is > NearFinger and var distance)
            mGrip.Offset *= Math.Max(distance - moved / 2, NearFinger) / distance;
        _StartMarker.AttachToPointer(mGrip.Offset, mGrip.Finger);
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
