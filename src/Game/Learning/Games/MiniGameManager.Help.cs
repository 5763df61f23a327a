namespace ZVQMiniGames;

using System.Collections;

/// <summary>
/// Help during a game: hints by the guide hand, fading of wrong answers, and finally the move itself. All of it is based on
/// <see cref="FindMove"/>, the right move at the moment.
/// </summary>
public partial class MiniGameManager
{
    /// <summary>Alpha of faded items.</summary>
    private const float Faded = .35f;

    /// <summary>Shortest time for which a finished answer stays visible, in seconds.</summary>
    private const float LookTime = 2;

    /// <summary>Shortest time between a right answer and the next question, in seconds: the child sees what its answer has done.</summary>
    protected const float ReactionTime = .7f;

    /// <summary>Longest wait for the voice-over before the game makes the move itself, in seconds.</summary>
    protected const float LongestComfort = 8;

    /// <summary>Shortest pause between two reminders for a child who keeps tapping in vain, in seconds.</summary>
    private const float VoicePause = 10;
    private const string LastComfort = "comfort-11";

    /// <summary>Idle time before a hint for a child who is new to a game, in seconds. It hears the task first, and can think.</summary>
    private const float NewcomerPause = 7;

    /// <summary>Number of mistakes after which the guide hand shows the right move.</summary>
    public int _MissesBeforeHint = 2;

    /// <summary>Number of mistakes after which wrong answers fade.</summary>
    public int _MissesBeforeFading = 3;

    /// <summary>Number of mistakes after which the game makes the move itself.</summary>
    public int _MissesBeforePlacing = 4;

    protected internal readonly Mistakes mMistakes = new();

    /// <summary>Controller for dragging widgets; null in games without one.</summary>
    protected UIWidgetDragDropController? mDragDropController2D;

    /// <summary>Controller for dragging objects in the world; null in games without one.</summary>
    protected DragDropController? mDragDropController3D;

    /// <summary>True while the game makes the move itself, for which the child isn't praised.</summary>
    protected bool mIsPlacing;

    /// <summary>True while the game makes an answer of several parts. Mistakes don't count in the meantime.</summary>
    protected bool mIsMakingAll;

    /// <summary>True if an answer that arrives now isn't the child's.</summary>
    protected bool pIsOwnMove => mIsPlacing || mIsMakingAll;

    private readonly Dictionary<UIWidget, WidgetState> mFaded = [];
    private Question? mMissed;
    private int mAnswers;
    private double mNextVoice;
    private SoundClip?[] mWrongWords = [];

    /// <summary>
    /// Returns what the child could tap now for a right or a wrong answer, or what it could drag and where to; null if there is no such
    /// move.
    /// </summary>
    public virtual (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => null;

    /// <summary>Called in every tick while a hint is due, until one plays. By default the guide hand shows the right move.</summary>
    public virtual void PlayHint()
    {
        if (FindMove(true) is { } move)
            ShowMove(move.What, move.Where);
    }

    /// <summary>
    /// Called when the child asks for help. If no move is possible yet, the hint comes with the first one; an item in the child's hand
    /// returns to its place first.
    /// </summary>
    protected virtual void ShowHelp()
    {
        if (FindMove(true) != null && FindCarried() == null)
            PlayHint();
        else if (_HintManager != null)
            _HintManager.HintSoon();
    }

    public virtual void OnHintComplete(HintStep inHintStep) { }

    /// <summary>Called when the child continues by itself during a hint.</summary>
    public virtual void OnHintInterrupt() { }

    public virtual void EnableHint(bool inEnable)
    {
        if (_HintManager != null)
            _HintManager.EnableHint(inEnable);
    }

    /// <summary>
    /// Returns the place to which a tapped item moves by itself, or null if the child has to tap the place as well. By default, an item
    /// moves by itself if there is only one place.
    /// </summary>
    public virtual SceneObject? FindPlaceFor(SceneObject thing) =>
        FindMove(true)?.Where.OrNull() is { } place && FindMove(false)?.Where == place ? place : null;

    /// <summary>
    /// For games in which items can be taken away again: returns the place of an item that is already where it belongs, so that a mere tap
    /// leaves it there.
    /// </summary>
    protected SceneObject? FindOwnPlace(SceneObject thing) =>
        FindMove(true) is { } put
        && put.Where == null
        && put.What.Rect is { } place
        && UIUtility.IsInside(place, thing.Transform.Position)
            ? put.What
            : null;

    /// <summary>
    /// Returns the state that touches should change, to detect a child who taps in vain; null while there is nothing to achieve.
    /// </summary>
    protected virtual object? FindState() => FindMove(true) is { } move ? (move, mAnswers) : null;

    /// <summary>Shows the guide hand tapping a point on the screen.</summary>
    protected void PointAt(Vector3 inPlace)
    {
        if (_HintManager != null)
            _HintManager.ShowTap(inPlace, HandParent);
    }

    /// <summary>Shows the guide hand tapping an item, or dragging it to its place.</summary>
    protected void ShowMove(SceneObject inWhat, SceneObject? inWhere)
    {
        if (_HintManager == null)
            return;
        var parent = FindHandParent(inWhat);
        if (inWhere == null)
            _HintManager.ShowTap(OnScreen(inWhat), parent);
        else
            _HintManager.ShowDrag(OnScreen(inWhat), OnScreen(inWhere), parent, FindCarried() != null);
    }

    /// <summary>Returns the center of an object in screen coordinates.</summary>
    protected static Vector3 OnScreen(SceneObject thing)
    {
        if (thing.Rect != null || Camera.Main == null)
            return thing.Transform.Position;
        return Camera.Main.WorldToScreen(thing.Get<Collider>()?.WorldBox.Center ?? thing.Transform.Position) with
        {
            Z = 0,
        };
    }

    /// <summary>Gives an early hint if the child plays this game for the first time.</summary>
    protected void ShowNewcomer()
    {
        var visit = "Visited_" + Stage.Scene.Name;
        if (mPairData == null || _HintManager == null || mPairData.GetBoolValue(visit, false))
            return;
        mPairData.SetValueAndSave(visit, "True");
        _HintManager.HintSoon(NewcomerPause);
    }

    /// <summary>
    /// Returns words of praise for the child's right answer, or null for a move of the game itself. Call this before the answer is reported.
    /// </summary>
    protected internal SoundClip? FindPraise() => pIsOwnMove ? null : _CorrectVO.GetNextClip();

    /// <summary>Returns words of comfort. "Try again" would be wrong just before the game shows the answer.</summary>
    protected SoundClip? FindComfort(bool isShownNext) =>
        isShownNext ? Library.Load<SoundClip>(LastComfort) : _WrongVO.GetNextClip();

    /// <summary>Plays the name of what was chosen and some words of comfort; after the first mistake, also the question again.</summary>
    protected Wait SayWrong(SoundClip? name)
    {
        // Postpones the next reminder for a child who keeps tapping.
        mNextVoice = Clock.Game + VoicePause;
        var comfort = FindComfort(mMistakes.pCount % _MissesBeforePlacing == 0);
        var isFirst = mMistakes.pCount == 1;
        mWrongWords = [name, comfort, .. isFirst ? mPromptVos : []];
        return isFirst ? RepeatPromptAfter(name, comfort) : Speech.Say(mWrongWords);
    }

    /// <summary>Stops the words about a mistake that the child has put right in the meantime.</summary>
    protected void StopWrongWords()
    {
        Speech.Stop(mWrongWords);
        mWrongWords = [];
    }

    /// <summary>Counts a wrong answer. Each further mistake on the same question brings more help.</summary>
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

    /// <summary>Called after a right answer, and with each new question.</summary>
    protected void ForgetMistakes()
    {
        mMistakes.Clear();
        mIsPlacing = false;
        foreach (var (thing, state) in mFaded)
            if (thing != null)
                Fade(thing, 1, state);
        mFaded.Clear();
    }

    /// <summary>Fades everything that would be wrong, and makes it unresponsive: items, or places if there is only one item.</summary>
    protected virtual void FadeWrong()
    {
        if (FindMove(true) is not { } right)
            return;
        while (
            FindMove(false) is { } wrong
            && (wrong.What == right.What ? wrong.Where : wrong.What).OrNull()?.Get<UIWidget>() is { } widget
            && !mFaded.ContainsKey(widget)
        )
            FadeOut(widget);
    }

    /// <summary>Fades an item until the next right answer.</summary>
    protected void FadeOut(UIWidget widget)
    {
        if (mFaded.TryAdd(widget, widget.pState))
            Fade(widget, Faded, WidgetState.NOT_INTERACTIVE);
    }

    /// <summary>Called when the child keeps tapping without any effect.</summary>
    protected virtual void HelpBusyHands()
    {
        _HintManager!.Insist();
        if (_IdleManager == null || Speech.pIsSpeaking || Clock.Game < mNextVoice)
            return;
        _IdleManager.OnIdlePlay();
        mNextVoice = Clock.Game + VoicePause;
    }

    /// <summary>Coroutine that leaves the finished answer in view until it has been read aloud, and long enough to look at it.</summary>
    /// <param name="reading">Voice-over or coroutine to wait for.</param>
    protected IEnumerator Admire(object? reading, float time = LookTime)
    {
        LockAtTheEnd();
        var earliest = Clock.Game + time;
        yield return reading;
        while (Clock.Game < earliest)
            yield return null;
        mIsAdmired = time >= LookTime;
    }

    /// <summary>Coroutine for something that the child only watches or listens to. A tap ends it.</summary>
    protected IEnumerator Watch(IEnumerator show)
    {
        LockAtTheEnd();
        var running = StartRoutine(show);
        yield return Wait.While(() => !running.IsDone && !Inputs.IsMousePressed(0));
        if (running.IsDone)
            yield break;
        running.Stop();
        SoundChannel.StopPool(Speech.Pool);
    }

    /// <summary>Taps or drags in place of the child, so that it can watch.</summary>
    protected virtual void Make((SceneObject What, SceneObject? Where) move) => MakeMove(move);

    /// <summary>Coroutine that makes an answer of several parts, move by move, and then presses the button.</summary>
    /// <param name="findMove">Replaces <see cref="FindMove"/> in games that don't accept input in the meantime.</param>
    protected IEnumerator MakeAll(Func<(SceneObject What, SceneObject? Where)?>? findMove = null)
    {
        findMove ??= () => FindMove(true);
        var question = mQuestion;
        mIsMakingAll = true;
        while (question == mQuestion && findMove() is { } move)
        {
            // An item that the child already holds only needs its place.
            var held = FindCarried();
            MakeMove(move.Where == null && held != null ? (held, move.What) : move);
            var carried = FindCarried();
            yield return null;
            // An item that the child taps in the meantime is the next to be put in its place.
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

    /// <summary>True while the child moves something, which could be the right answer.</summary>
    protected virtual bool IsDragging =>
        mDragDropController2D.OrNull() is { pIsDragging: true }
        || mDragDropController3D.OrNull() is { pIsDragging: true };

    private Transform? HandParent => _UIGameHUD == null ? null : _UIGameHUD.Transform;

    /// <summary>Returns the HUD, or the menu or other screen with this item if that covers the HUD.</summary>
    private Transform? FindHandParent(SceneObject item)
    {
        for (var o = item; o != null; o = o.Parent)
            if (o.Get<Canvas>().OrNull()?.Order > _UIGameHUD.OrNull()?.pCanvas.OrNull()?.Order)
                return o.Transform;
        return HandParent;
    }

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

    /// <summary>Coroutine that makes the right move after the words of comfort, unless the child finds it first.</summary>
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
            // The hint points at something that is about to move.
            if (_HintManager != null)
                _HintManager.Stop();
            Make(move);
        }
    }
}
