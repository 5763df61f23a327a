namespace ZVQMiniGames.PaintBy.Match;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Idle reminders: a pot of paint blinks or, once a color is chosen, the places for it pulse.</summary>
public partial class PaintByMatchManager
{
    private const float BlinkPause = .25f;
    private const double Never = -1;

    public bool _ShowHints;
    public SoundClip? _SwatchHintVO;
    public SoundClip? _MatchHintVO;

    /// <summary>Seconds without progress before each reminder.</summary>
    public float _SwatchHintDelay = 10;
    public float _MatchHintDelay = 15;
    public float _HintsDuration = 2;

    private double mLastHintTime = Never;
    private double mLastMatchTime = Never;
    private Routine? mIdleHint;

    /// <summary>True while an idle reminder is shown.</summary>
    public bool IsHintPlaying => mIdleHint != null;

    public void PlayIdleHints()
    {
        if (!mIsGameRunning || IsHintPlaying || mIsTutorialPlaying)
            return;
        var hesitates = Clock.Game - Math.Max(mLastHintTime, mLastMatchTime);
        // A color without places left counts as none.
        var isHeld = FindLabel(mSelectedSwatch) != null;
        if (!isHeld && hesitates >= _SwatchHintDelay)
            SwatchHint();
        else if (isHeld && hesitates >= _MatchHintDelay)
            MatchHint();
    }

    public void SwatchHint()
    {
        var pots = _GameHUD._SwatchMenu.pChildWidgets;
        var next = pots.FindIndex(pot => _GameHUD.IsVisibleInMenu(pot) && GetDestinationWidget(pot) != null);
        Remind(_SwatchHintVO, _GameHUD.SwatchHintHighlight(Math.Max(next, 0), _HintsDuration));
    }

    public void MatchHint() => Remind(_MatchHintVO, MatchHintHighlight());

    protected override void Update()
    {
        base.Update();
        if (_ShowHints)
            PlayIdleHints();
    }

    private void Remind(SoundClip? voice, IEnumerator highlight)
    {
        mLastHintTime = Clock.Game;
        if (voice != null && !Speech.pIsSpeaking)
            SoundChannel.Play(voice, Speech.Pool, 0, true, null);
        mIdleHint = StartRoutine(Show(highlight));
    }

    private IEnumerator Show(IEnumerator highlight)
    {
        yield return highlight;
        mIdleHint = null;
    }

    private IEnumerator MatchHintHighlight()
    {
        var labels = pAnswerWidgets.FindAll(label => label.Name == $"{mSelectedSwatch}");
        foreach (var label in labels)
            Tween.ScaleTo(
                label.Owner,
                Vector3.One,
                new Vector3(1.3f),
                new TweenParam(BlinkPause, (int)(_HintsDuration / BlinkPause / 2), true, EaseType.EaseInOutSine)
            );
        if (labels.Count > 0)
            yield return Wait.Seconds(_HintsDuration);
    }

    private void EndIdleHint()
    {
        mLastHintTime = Clock.Game;
        if (mIdleHint == null)
            return;
        StopRoutine(mIdleHint);
        mIdleHint = null;
        _GameHUD.EnableSwatchHighlight(mSelectedSwatch, mSelectedSwatch >= 0);
    }
}
