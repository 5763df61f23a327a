namespace ZVQMiniGames;

using System.Collections;

/// <summary>One question to each game, what is the right move now, answers all others: what the hand shows, and what the game does itself at last.</summary>
public partial class MiniGameManager
{
    private const float Faded = .35f;

    /// <summary>Seconds: for a look at what was made, for the last comfort, and between two reminders for busy hands.</summary>
    private const float LookTime = 2;
    private const float LongestComfort = 5;
    private const float VoicePause = 10;
    private const string LastComfort = "comfort-11";

    /// <summary>
    /// Mistakes after which a hand shows the right move, what is wrong fades, and the game makes the move itself. Before that, whatever was
    /// chosen says its name, and the question comes again.
    /// </summary>
    public int _MissesBeforeHint = 2;
    public int _MissesBeforeFading = 3;
    public int _MissesBeforePlacing = 4;

    protected internal readonly Mistakes mMistakes = new();

    /// <summary>With which the child drags, in games where it does.</summary>
    protected UIWidgetDragDropController? mDragDropController2D;
    protected DragDropController? mDragDropController3D;

    /// <summary>The game makes the move, for which nobody is praised.</summary>
    protected bool mIsPlacing;

    /// <summary>The game makes an answer of several parts. Nobody is corrected meanwhile.</summary>
    protected bool mIsMakingAll;

    private readonly Dictionary<UIWidget, WidgetState> mFaded = [];
    private Question? mMissed;
    private int mAnswers;
    private double mNextVoice;

    /// <summary>What could be tapped now for a right or a wrong answer, or dragged to where; null while nothing can.</summary>
    public virtual (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => null;

    /// <summary>The child has done nothing for a while, or nothing that helped: show it what it could do. Asked for in every tick until a hint plays.</summary>
    public virtual void PlayHint()
    {
        if (FindMove(true) is { } move)
            ShowMove(move.What, move.Where);
    }

    /// <summary>
    /// The child has asked for it. While nothing can be done, it waits for the first thing that can; and what was in the child's hand goes
    /// back to its place first.
    /// </summary>
    protected virtual void ShowHelp()
    {
        if (FindMove(true) != null && FindCarried() == null)
            PlayHint();
        else if (_HintManager != null)
            _HintManager.HintSoon();
    }

    public virtual void OnHintComplete(HintStep inHintStep) { }

    /// <summary>The child goes on by itself.</summary>
    public virtual void OnHintInterrupt() { }

    public virtual void EnableHint(bool inEnable)
    {
        if (_HintManager != null)
            _HintManager.EnableHint(inEnable);
    }

    /// <summary>Where a tapped thing goes by itself; null if the child has to tap the place, too. One place for right and wrong is the only one.</summary>
    public virtual SceneObject? FindPlaceFor(SceneObject thing) =>
        FindMove(true)?.Where.OrNull() is { } place && FindMove(false)?.Where == place ? place : null;

    /// <summary>For games where things can be taken away again: who only taps one that lies where it belongs leaves it there.</summary>
    protected SceneObject? FindOwnPlace(SceneObject thing) =>
        FindMove(true) is { } put
        && put.Where == null
        && Vector3.Distance(OnScreen(thing), OnScreen(put.What)) < TapOrDrag.Reach
            ? put.What
            : null;

    /// <summary>What a touch should change; null while it may do as it likes.</summary>
    protected virtual object? FindState() => FindMove(true) is { } move ? (move, mAnswers) : null;

    /// <summary>A hand taps one place of the screen.</summary>
    protected void PointAt(Vector3 inPlace)
    {
        if (_HintManager != null)
            _HintManager.ShowTap(inPlace, HandParent);
    }

    /// <summary>A hand taps the thing, or drags it to its place.</summary>
    protected void ShowMove(SceneObject inWhat, SceneObject? inWhere)
    {
        if (inWhere == null)
            PointAt(OnScreen(inWhat));
        else if (_HintManager != null)
            _HintManager.ShowDrag(OnScreen(inWhat), OnScreen(inWhere), HandParent, FindCarried() != null);
    }

    /// <summary>The middle of a thing as the child sees it.</summary>
    protected static Vector3 OnScreen(SceneObject thing)
    {
        if (thing.Rect != null || Camera.Main == null)
            return thing.Transform.Position;
        return Camera.Main.WorldToScreen(thing.Get<Collider>()?.WorldBox.Center ?? thing.Transform.Position) with
        {
            Z = 0,
        };
    }

    /// <summary>A child that plays this for the first time is shown at once what to do.</summary>
    protected void ShowNewcomer()
    {
        var visit = "Visited_" + Stage.Scene.Name;
        if (mPairData == null || _HintManager == null || mPairData.GetBoolValue(visit, false))
            return;
        mPairData.SetValueAndSave(visit, "True");
        _HintManager.HintSoon();
    }

    /// <summary>What was chosen says its name; after the first mistake the question comes again.</summary>
    protected Wait SayWrong(SoundClip? name)
    {
        // Busy hands needn't hear it again at once.
        mNextVoice = Clock.Game + VoicePause;
        var comfort = _WrongVO.GetNextClip();
        // Nobody is told to try again just before the game shows it.
        if (comfort != null && mMistakes.pCount % _MissesBeforePlacing == 0)
            comfort = Library.Load<SoundClip>(LastComfort);
        return Speech.Say([name, comfort, .. mMistakes.pCount == 1 ? mPromptVos : []]);
    }

    /// <summary>A wrong answer that counts. Each to the same question brings more help.</summary>
    protected void AddMistake(object? wrong)
    {
        if (mMissed != mQuestion)
            ForgetMistakes();
        mMissed = mQuestion;
        mIsPlacing = false;
        mMistakes.Add(wrong);
        if (mMistakes.pCount >= _MissesBeforeHint && _HintManager != null)
            _HintManager.HintSoon();
        if (mMistakes.pCount == _MissesBeforeFading)
            FadeWrong();
        if (mMistakes.pCount % _MissesBeforePlacing == 0)
            StartRoutine(PlaceAnswer());
    }

    /// <summary>A right answer, or another question.</summary>
    protected void ForgetMistakes()
    {
        mMistakes.Clear();
        mIsPlacing = false;
        foreach (var (thing, state) in mFaded)
            if (thing != null)
                Fade(thing, 1, state);
        mFaded.Clear();
    }

    /// <summary>Wrong things, or the wrong place, can hardly be seen any more.</summary>
    protected virtual void FadeWrong()
    {
        if (FindMove(true) is not { } right)
            return;
        while (
            FindMove(false) is { } wrong
            && (wrong.What == right.What ? wrong.Where : wrong.What).OrNull()?.Get<UIWidget>() is { } widget
            && mFaded.TryAdd(widget, widget.pState)
        )
            Fade(widget, Faded, WidgetState.NOT_INTERACTIVE);
    }

    /// <summary>The child has touched and touched, and nothing has come of it.</summary>
    protected virtual void HelpBusyHands()
    {
        _HintManager!.Insist();
        if (_IdleManager == null || Speech.pIsSpeaking || Clock.Game < mNextVoice)
            return;
        _IdleManager.OnIdlePlay();
        mNextVoice = Clock.Game + VoicePause;
    }

    /// <summary>What was made stays until it has been read aloud, and long enough to look at.</summary>
    /// <param name="reading">A voice or a routine.</param>
    protected static IEnumerator Admire(object? reading)
    {
        var earliest = Clock.Game + LookTime;
        yield return reading;
        while (Clock.Game < earliest)
            yield return null;
    }

    /// <summary>The game taps or drags before the child's eyes.</summary>
    protected virtual void Make((SceneObject What, SceneObject? Where) move) => MakeMove(move);

    /// <summary>For an answer of several parts: move by move, and then the button.</summary>
    /// <param name="findMove">For games in which the child can't do anything itself meanwhile.</param>
    protected IEnumerator MakeAll(Func<(SceneObject What, SceneObject? Where)?>? findMove = null)
    {
        findMove ??= () => FindMove(true);
        var question = mQuestion;
        mIsMakingAll = true;
        while (question == mQuestion && findMove() is { } move)
        {
            // What is in the child's hand already only needs its place.
            var held = FindCarried();
            MakeMove(move.Where == null && held != null ? (held, move.What) : move);
            var carried = FindCarried();
            yield return null;
            // What the child only taps meanwhile is put to its place next.
            while (FindCarried() is var thing && thing != null && (thing == carried || IsDragging))
                yield return null;
        }
        mIsMakingAll = false;
    }

    private void MakeMove((SceneObject What, SceneObject? Where) move)
    {
        var widget = move.What.Get<UIWidget>();
        if (move.Where == null)
            widget.OrNull()?.pEventTarget?.TriggerOnClick(widget!, null);
        else if (widget != null)
            mDragDropController2D.OrNull()?.Carry(widget, move.Where);
        else
            mDragDropController3D.OrNull()?.Carry(move.What, move.Where);
    }

    private SceneObject? FindCarried()
    {
        var widget = mDragDropController2D == null ? null : mDragDropController2D.pSelectedWidget;
        return widget != null ? widget.Owner
            : mDragDropController3D == null ? null
            : mDragDropController3D.pSelectedObject;
    }

    private bool IsDragging =>
        mDragDropController2D.OrNull() is { pIsDragging: true }
        || mDragDropController3D.OrNull() is { pIsDragging: true };

    private Transform? HandParent => _UIGameHUD == null ? null : _UIGameHUD.Transform;

    private static void Fade(UIWidget thing, float alpha, WidgetState state)
    {
        var group = thing.Get<CanvasGroup>();
        if (group == null)
            group = thing.Owner.Add<CanvasGroup>();
        group.Alpha = alpha;
        thing.pState = state;
    }

    private void ListenToHands()
    {
        mDragDropController2D = Stage.FindFirst<UIWidgetDragDropController>();
        mDragDropController3D = Stage.FindFirst<DragDropController>();
        if (mDragDropController2D != null)
            mDragDropController2D.pTaps.FindPlace = FindPlaceFor;
        if (mDragDropController3D != null)
            mDragDropController3D.pTaps.FindPlace = FindPlaceFor;
        if (_HintManager == null)
            return;
        _HintManager.OnHintPlay += PlayHint;
        _HintManager.OnHintComplete += OnHintComplete;
        _HintManager.OnHintInterrupt += OnHintInterrupt;
        StartRoutine(BusyHands.Await(FindState, HelpBusyHands, _HintManager.Relent));
    }

    private void StopListeningToHands()
    {
        if (_HintManager == null)
            return;
        _HintManager.OnHintPlay -= PlayHint;
        _HintManager.OnHintComplete -= OnHintComplete;
        _HintManager.OnHintInterrupt -= OnHintInterrupt;
    }

    /// <summary>The child may still find it meanwhile.</summary>
    private IEnumerator PlaceAnswer()
    {
        var question = mQuestion;
        var latest = Clock.Game + LongestComfort;
        while (question == mQuestion && mMistakes.pCount >= _MissesBeforePlacing && !mIsPlacing)
        {
            yield return null;
            if (Speech.pIsSpeaking && Clock.Game < latest || IsDragging || FindMove(true) is not { } move)
                continue;
            mIsPlacing = true;
            // What it points at is about to go.
            if (_HintManager != null)
                _HintManager.Stop();
            Make(move);
        }
    }
}
