namespace ZVQMiniGames.Popup;

using System.Collections;
using DEZidaz.Tween;

/// <summary>Hints and score: the hand that points at a right answer, and the star that flies to the score.</summary>
public partial class GameManager
{
    /// <summary>Delay in seconds before the hand of a hint appears.</summary>
    public float m_PlayHintWaitTime = 1;

    private AnswerBox? mHintedBox;
    private Routine? mHint;

    protected override void Update()
    {
        base.Update();
        if (_HintManager!.pIsTouched)
            InterruptHint();
        if (
            mCurrentShortIntroVO != null
            && mIsTutorialPlaying
            && (Inputs.IsMouseReleased(0) || Inputs.IsPressed(KeyCode.Space))
        )
            SkipIntro();
    }

    public override (SceneObject What, SceneObject? Where)? FindMove(bool isRight) =>
        FindBox(isRight) is { } box ? (box._AnswerArea.Owner, null) : null;

    /// <summary>Points at a right answer, whose box is frozen until the hint ends.</summary>
    public override void PlayHint()
    {
        mHintedBox = FindBox(true);
        if (mHintedBox == null)
            return;
        mHintedBox.StopAllAction(true);
        mHint = StartRoutine(ShowHint(mHintedBox));
    }

    /// <summary>Shows the hand at once: with constant tapping, a delayed hint would be interrupted every time.</summary>
    protected override void HelpBusyHands()
    {
        base.HelpBusyHands();
        ReleaseBox();
        mHintedBox = FindBox(true);
        if (mHintedBox == null)
            return;
        mHintedBox.StopAllAction(true);
        PointAt(mHintedBox._AnswerArea.Transform.Position);
    }

    /// <summary>Does nothing, as the boxes soon bring other answers.</summary>
    protected override void FadeWrong() { }

    public override void OnHintComplete(HintStep inHintStep)
    {
        base.OnHintComplete(inHintStep);
        ReleaseBox();
    }

    public override void OnHintInterrupt()
    {
        base.OnHintInterrupt();
        ReleaseBox();
    }

    public void InterruptHint()
    {
        if (mHint == null)
            return;
        ReleaseBox();
        StopRoutine(mHint);
        mHint = null;
        EnableHint(true);
    }

    /// <summary>Messages from the idle manager when its voice starts and stops.</summary>
    public void OnCoIdlePlay() => _UiHUD.PlaySpeakerAnimation();

    public void OnCoIdleStop() => _UiHUD.StopSpeakerAnimation();

    public void OnMoveEnd(UIWidget star)
    {
        if (_ScoreExplodeParticle != null)
        {
            var burst = _ScoreExplodeParticle.Copy().Get<UIWidget>()!;
            _UiHUD.AddWidget(burst);
            burst.pPosition = star.pPosition;
            burst.pAnim2D.OrNull()?.Play(0);
        }
        _UiHUD.SetScore(++mScore);
        _UiHUD.RemoveWidget(star, true);
    }

    private AnswerBox? FindBox(bool isRight) =>
        Array.Find(_AnswerBoxItems, box =>
            box._AnswerArea.pInteractableInHierarchy
            && box.pAnswerState == AnswerBox.AnswerState.REVEALED
            && box.pAnswer?.IsCorrectAnswer == isRight
        );

    private IEnumerator ShowHint(AnswerBox box)
    {
        EnableHint(true);
        yield return Wait.Seconds(m_PlayHintWaitTime);
        PointAt(box._AnswerArea.Transform.Position);
    }

    private void ReleaseBox()
    {
        if (mHintedBox != null)
            mHintedBox.StopAllAction(false);
        mHintedBox = null;
    }

    private void SkipIntro()
    {
        var channel = SoundChannel.FindChannel(Speech.Pool, "VOChannel");
        if (channel != null && SoundChannel.ClipCompare(channel.pClip, mCurrentShortIntroVO))
            channel.Stop();
    }

    private void FlyToScore(AnswerBox box)
    {
        if (_ScoreMovingParticle == null || _UiHUD._HUDItems._ScoreItem == null)
        {
            _UiHUD.SetScore(++mScore);
            return;
        }
        var star = _ScoreMovingParticle.Copy().Get<UIWidget>()!;
        _UiHUD.AddWidget(star);
        star.pPosition = box._AnswerArea.pPosition;
        star.pAnim2D.OrNull()?.Play(0);
        Tween.MoveBy(
            star.Owner,
            star.pPosition,
            _UiHUD._HUDItems._ScoreItem.pPosition,
            new TweenParam(_ScoreMoveSpeed, _ => OnMoveEnd(star))
        );
    }
}
