/*
 * Keeps the numbers of the HUD, writes them to the widgets in _HUDItems and reports changes to the
 * game through Tell. Setters store a value and show it at once. RunTimer and MoveHealth do the
 * work that takes time: each call advances the timer or the health bar by Clock.Delta, so they
 * belong in a once-per-frame update. For the timer, set the time and add the markers first, then
 * call StartTimer, which also rewinds the markers.
 */
namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Timer, health, lives, goals and messages of the HUD.</summary>
public partial class UIGameHUD
{
    protected bool mTimerOn;
    protected float mTimer;
    protected List<float>? mTimeMarkers;
    /// <summary>
    /// Index of the next marker to report; those before it have been sent.
    /// </summary>
    protected int mCurTimerMarkerIdx;
    protected int mGoalCount;
    protected int mHealthCount;
    protected int mMaxHealthCount;
    protected int mLives;

    /// <summary>
    /// Scale of the bar at full length, read from the widget on first use; zero means not read yet.
    /// </summary>
    private Vector2 mHealthScale;
    private bool mHealthUpdate;

    /// <summary>Formats a time as minutes and seconds, e.g. "1:05".</summary>
    public virtual string GetTimerString(int inSeconds) => $"{inSeconds / 60}:{inSeconds % 60:00}";

    public void SetTimer(float inSeconds)
    {
        // Setting a time also stops the timer, so StartTimer has to follow.
        mTimerOn = false;
        mTimer = inSeconds;
        Write(_HUDItems._TimerText, GetTimerString((int)inSeconds), _HUDItems._TimerGroup);
    }

    public float GetTimer() => mTimer;

    public void StartTimer()
    {
        mTimerOn = true;
        mCurTimerMarkerIdx = 0;
    }

    /// <summary>
    /// Resuming keeps the marker index, unlike StartTimer, so markers that were already reported
    /// aren't sent again.
    /// </summary>
    public virtual void PauseTimer(bool inPause) => mTimerOn = !inPause;

    /// <summary>Adds a time limit. The game receives "OnTimeMarker" when the timer falls below it.</summary>
    public void AddTimeMarker(float inSeconds)
    {
        mTimeMarkers ??= [];
        // Keeps the list in descending order, as a countdown reaches the highest limit first:
        // adding 10, 30 and 20 gives 30, 20, 10. FindIndex returns -1 if no marker is smaller, and
        // the new one goes to the end.
        var place = mTimeMarkers.FindIndex(marker => marker < inSeconds);
        mTimeMarkers.Insert(place < 0 ? mTimeMarkers.Count : place, inSeconds);
    }

    public void ClearTimeMarkers() => mTimeMarkers = null;

    public void SetMaxHealth(int inHealth)
    {
        Show(_HUDItems._HealthGroup, true);
        mMaxHealthCount = mHealthCount = inHealth;
        DisplayHealth(false);
    }

    public void ResetHealth() => SetHealth(mMaxHealthCount);

    public void SetHealth(int inHealth)
    {
        mHealthCount = inHealth;
        DisplayHealth(false);
    }

    public void UpdateHealth(int inDelta)
    {
        mHealthCount += inDelta;
        // Health above the maximum is cut back without a message: at 3 of 3, a gain of 1 changes
        // nothing and the game hears nothing. A loss of 5 gives 0 and is reported as 0.
        if (mHealthCount > mMaxHealthCount)
        {
            mHealthCount = mMaxHealthCount;
        }
        else
        {
            mHealthCount = Math.Max(mHealthCount, 0);
            Tell("OnHealthUpdate", mHealthCount);
        }
        DisplayHealth(true);
    }

    /// <summary>Updates the health bar, which shows the part that is lost.</summary>
    public virtual void DisplayHealth(bool inAnimate)
    {
        if (_HUDItems._HealthItem.OrNull() is not { } bar)
            return;
        // Must be read before the bar is first scaled, because all later lengths are fractions of
        // it.
        if (mHealthScale == Vector2.Zero)
            mHealthScale = new Vector2(bar.pLocalScale.X, bar.pLocalScale.Y);
        // When animated, the bar is left as it is here and MoveHealth brings it to the new length.
        // Without a speed it would never arrive, so it jumps instead.
        mHealthUpdate = inAnimate && _HealthUpdatePerSec > 0;
        if (!mHealthUpdate)
            bar.pLocalScale = new Vector3(LostHealth * mHealthScale.X, mHealthScale.Y, 1);
    }

    public virtual void SetLives(int inLives)
    {
        mLives = inLives;
        Show(_HUDItems._LivesGroup, true);
        if (_HUDItems._LivesItem.OrNull() is not { } lives)
            return;
        // With 2 lives and 5 icons, the first two are visible and the other three hidden.
        for (var i = 0; i < lives.pChildWidgets.Count; i++)
            lives.pChildWidgets[i].pVisible = i < inLives;
    }

    public void SetGoalDesc(string inText) => Write(_HUDItems._GoalDescText, inText, _HUDItems._GoalDescGroup);

    public void SetGoalText(string inText) => Write(_HUDItems._GoalText, inText, _HUDItems._GoalGroup);

    public void SetGoal(int inCount)
    {
        mGoalCount = inCount;
        if (_HUDItems._GoalCountText == null)
            return;
        // Target and count both start at the full number; UpdateGoal then changes the count alone,
        // so 10 of 10 becomes 9 of 10.
        Write(_HUDItems._GoalTargetText, $"{inCount}");
        Write(_HUDItems._GoalCountText, $"{inCount}", _HUDItems._GoalGroup);
    }

    public void UpdateGoal(int inDelta)
    {
        mGoalCount = Math.Max(mGoalCount + inDelta, 0);
        Write(_HUDItems._GoalCountText, $"{mGoalCount}");
        Tell("OnGoalUpdate", mGoalCount);
    }

    public virtual void SetTextMessageColor(Color inColor) => _TextMessageColor = inColor;

    public virtual void SetTextMessagePosition(int inX, int inY)
    {
        if (_HUDItems._MessageText.OrNull() is not { } message)
            return;
        // A message that is still drifting would overwrite the new position in its next step.
        Tween.Tween.Stop(message.Owner);
        message.pLocalPosition = new Vector3(inX, inY, 1);
    }

    /// <summary>Shows a message that either stays for a while or drifts away and fades.</summary>
    public virtual void ShowTextMessage(string inText)
    {
        if (_HUDItems._MessageText.OrNull() is not { } message)
            return;
        // The colour is tweened on the text's own object if there is one, the position on the
        // widget. They can be two objects, so both are stopped before a new message.
        var letters = message._Text.OrNull()?.Owner ?? message.Owner;
        Tween.Tween.Stop(message.Owner);
        Tween.Tween.Stop(letters);
        message.pVisible = true;
        message.pText = inText;
        var solid = _TextMessageColor with { A = 1 };
        if (_MessageFadeStartTime != 0)
        {
            // Both ends are the same solid colour, which keeps the text opaque even if an earlier
            // message had faded out.
            Tween.Tween.ColorTo(letters, solid, solid, new TweenParam(_MessageFadeStartTime));
            return;
        }
        Tween.Tween.ColorTo(letters, solid, solid with { A = 0 }, new TweenParam(_MessageFadeTime));
        if (_MessageMoveVector == Vector2.Zero)
            return;
        var place = message.pLocalPosition;
        Tween.Tween.MoveLocalTo(
            message.Owner,
            place,
            place + new Vector3(_MessageMoveVector, 0),
            new TweenParam(_MessageFadeTime)
        );
    }

    public void StartPowerUp()
    {
        Show(_HUDItems._PowerUpItem, true);
        _HUDItems._PowerUpItem.OrNull()?.pAnim2D.OrNull()?.Play("Still", -1);
    }

    public virtual void FlashPowerUp(string inItem) =>
        _HUDItems._PowerUpItem.OrNull()?.pAnim2D.OrNull()?.Play("Flash", -1);

    public virtual void StopPowerUp(string inItem)
    {
        _HUDItems._PowerUpItem.OrNull()?.pAnim2D.OrNull()?.Stop();
        Show(_HUDItems._PowerUpItem, false);
    }

    public void ShowGameOver()
    {
        Show(_BackButton, false);
        Show(_HUDItems._HelpBtn, false);
        Show(_HUDItems._FireBtn, false);
        // Comes before the check for the banner, so the sound is played even without one.
        if (_GameOverSound != null)
            SoundChannel.Play(_GameOverSound, true);
        if (_HUDItems._GameOver.OrNull() is not { } banner)
            return;
        banner.pVisible = true;
        var from = new Vector2(banner.pLocalScale.X, banner.pLocalScale.Y);
        Tween.Tween.ScaleTo(
            banner.Owner,
            from,
            Vector2.Zero,
            new TweenParam(_GameOverScaleTime) { pOnTweenCompleteCallback = _ => EndScaleTo(banner) }
        );
    }

    /// <summary>
    /// Runs when the banner has shrunk to nothing, so the delay counts from then and not from the
    /// call of ShowGameOver.
    /// </summary>
    public void EndScaleTo(UIWidget inWidget) => mGameOverTimer = _GameOverDelayTime;

    /// <summary>
    /// Share of the bar to show: 3 of 4 health gives .25. The cast prevents a whole-number
    /// division, and a maximum of 0 counts as nothing lost.
    /// </summary>
    private float LostHealth => mMaxHealthCount == 0 ? 0 : 1 - mHealthCount / (float)mMaxHealthCount;

    private void RunTimer()
    {
        if (!mTimerOn)
            return;
        var before = (int)mTimer;
        mTimer += _TimerDirection * Clock.Delta;
        // The timer is set to 0 and switched off before the game is told, so a handler of
        // "OnTimeUp" can set and start it again without being overruled.
        if (mTimer <= 0)
        {
            mTimer = 0;
            mTimerOn = false;
            Tell("OnTimeUp");
        }
        // The text is written only when the whole second changes, not in each frame.
        if ((int)mTimer != before)
            Write(_HUDItems._TimerText, GetTimerString((int)mTimer));
        if (_EventObject == null || mTimeMarkers == null)
            return;
        // One long frame can pass several markers: from 31 to 19, both 30 and 20 are sent, in that
        // order. The index moves on before Tell runs. Markers passed in the frame in which time
        // runs out come after "OnTimeUp".
        while (mCurTimerMarkerIdx < mTimeMarkers.Count && mTimer < mTimeMarkers[mCurTimerMarkerIdx])
            Tell("OnTimeMarker", mTimeMarkers[mCurTimerMarkerIdx++]);
    }

    private void MoveHealth()
    {
        if (!mHealthUpdate || _HUDItems._HealthItem.OrNull() is not { } bar)
            return;
        // The speed is in percent of the full bar per second: 100 with a frame of .02 seconds
        // moves it by .02 of its length.
        var step = _HealthUpdatePerSec / 100 * Clock.Delta;
        // A bar with no width can't be divided by, so it counts as having arrived.
        var now = mHealthScale.X == 0 ? LostHealth : bar.pLocalScale.X / mHealthScale.X;
        // The clamp works in both directions, for loss and for healing, and shortens the last step
        // so that the bar doesn't overshoot.
        var next = now + Math.Clamp(LostHealth - now, -step, step);
        mHealthUpdate = next != LostHealth;
        bar.pLocalScale = new Vector3(next * mHealthScale.X, mHealthScale.Y, 1);
    }
}
