namespace ZVQMiniGames.Sequence.ChompelSpelling;

using DEZidaz.Tween;

/// <summary>Input and answers: where the child sends the hopper, and what happens when it munches.</summary>
public partial class GameManager
{
    /// <summary>Cooldown between two munches in milliseconds; it ends early when the hopper reaches another tile.</summary>
    public float m_DelayBetweenMunch = 2000;

    private const float ShakeTime = .4f;
    private const float ShakeAmount = .12f;

    private readonly DEZidaz.Util.Timer mMunchWaitTimer = new();
    private bool mMunchEnabled = true;
    private bool mIsLedByKeys;

    /// <summary>Spoken names of the last right and the last wrong letter.</summary>
    private SoundClip? mCorrectContentVo;
    private SoundClip? mPraise;
    private SoundClip? mInCorrectContentVo;

    /// <summary>Returns a sound pool that is silent, so that sounds don't cut each other off.</summary>
    public static string GetAvailableSFXPool() =>
        !IsPlaying(Effects.Pool, "SFXChannel") ? Effects.Pool
        : IsPlaying("SFX_Pool1", "SFXChannel1") ? "SFX_Pool2"
        : "SFX_Pool1";

    public void OnPathStarted()
    {
        mIsLedByKeys = false;
        mCharacterController.StopMove();
        mCharacterPath.pVisible = mCharacterPath.IsFirstNode(mCharacterController._CurrentPosition);
    }

    public void OnPathReady()
    {
        if (mCharacterPath.IsFirstNode(mCharacterController._CurrentPosition))
            mCharacterController.StartMove();
        // Small children simply tap the tile where the hopper should go.
        else if (mCharacterPath.pPathWayPoints is [.., var goal])
            GoTo(goal);
    }

    /// <summary>Sends the hopper to a tile, by the shortest path around all obstacles.</summary>
    public void GoTo(Tile goal)
    {
        mCharacterPath.Clear();
        var path = FindPath(goal);
        foreach (var tile in path)
            mCharacterPath.AddNode(tile);
        if (path.Length > 0)
            mCharacterController.StartMove();
        // Pathfinding avoids enemies and burrows, but a tap on one gets a reaction.
        else if (goal.pObjectOnTile != null && !Tween.IsRunning(goal.pObjectOnTile))
        {
            Effects.Play(mCharacterController._BlockedSFX);
            Tween.Shake2D(goal.pObjectOnTile, ShakeTime, ShakeAmount, null);
        }
    }

    public void OnPathDirectionInput(TileIndex step)
    {
        var board = m_BoardManager.pBoard;
        if (
            board.GetTile(mCharacterController._CurrentPosition) is not { } place
            || board.GetTile(place.pIndex + step) is not { } target
        )
            return;
        mIsLedByKeys = true;
        // Discard what is left of a path that ended at an obstacle.
        mCharacterPath.Clear();
        mCharacterPath.ProcessNode(place, true, true, false, place, true);
        mCharacterPath.ProcessNode(target, true, true, false, place, true);
        mCharacterController.StartMove();
    }

    /// <summary>Called by the munch button and the space key.</summary>
    public void OnMunch()
    {
        if (mMunchEnabled)
            OnAnswerCollected();
    }

    public void SetMunchEnabled(bool isEnabled)
    {
        mMunchEnabled = isEnabled;
        if (_UiHUD._MunchBtn != null)
            _UiHUD._MunchBtn.pState = isEnabled ? WidgetState.INTERACTIVE : WidgetState.NOT_INTERACTIVE;
    }

    /// <summary>Updates display, sounds and difficulty after a lost life; the hopper has already counted it.</summary>
    public void OnUpdateCharacterHealth(bool isCorrect, bool isHitByEnemy)
    {
        var lives = mCharacterController._NumLives;
        _UiHUD.ShowLives(lives);
        if (isHitByEnemy)
            SoundChannel.Play(_HitSFX, GetAvailableSFXPool(), 0, true, Owner);
        else
            _WrongSFX.Play(Owner);
        mCharacterLevelProgression.LiveLost();
        if (lives <= 0)
            OnGameOver(false);
        else if (lives == 1 || isHitByEnemy)
            Speech.Say(
                isHitByEnemy ? null : mInCorrectContentVo,
                lives == 1 ? _OnceChanceVO : _EnemyHitVOs.GetNextClip()
            );
        else
            SayWrong(mInCorrectContentVo);
    }

    private void OnAnswerCollected()
    {
        SetMunchEnabled(false);
        mMunchWaitTimer.Start();
        ResetIdle();
        if (
            ContentOf(m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition))
            is not { pAnswer: { } answer } content
        )
            return;
        var isCorrect = IsRight(answer);
        if (!isCorrect && mMistakes.IsEcho(answer))
            return;
        if (!isCorrect && mIsLed)
        {
            AddMistake(answer);
            return;
        }
        pNumOfAnswerAttempts++;
        if (isCorrect)
            mCorrectContentVo = VoiceOf(mNumAnsweredCorrect);
        else
            mInCorrectContentVo = content.pContentAudio;
        mPraise = isCorrect ? FindPraise() : null;
        // A letter of the word counts as wrong, too, if it isn't its turn.
        var isEarly = !isCorrect && answer.IsCorrectAnswer;
        SetAnswer(mQuestion, isEarly ? "" : answer.Id, null, false);
        if (isEarly)
            AddMistake(answer);
        mCharacterController.UpdateHealth(isCorrect, false);
        if (!isCorrect)
            return;
        _CorrectSFX.Play(Owner);
        m_BoardManager.ClearTileContent(mCharacterController._CurrentPosition, false);
        _UiHUD.ShowAnswer(mNumAnsweredCorrect++, answer);
        if (mIsLed)
            FadeWrong();
        if (!IsBoardCleared)
        {
            Speech.Say(mCorrectContentVo, mPraise);
            return;
        }
        mScore++;
        OnGameOver(true);
    }

    private void MunchTimerHandler(DEZidaz.Util.Timer.TimerData timer)
    {
        if (mCharacterController.pIsIdle)
            SetMunchEnabled(true);
    }

    private void OnCharacterMovementComplete()
    {
        if (mIsTutorialPlaying)
            return;
        SetMunchEnabled(true);
        // The hopper hides the letter, so say it.
        var tile = m_BoardManager.pBoard.GetTile(mCharacterController._CurrentPosition);
        if (ContentOf(tile) is { } content)
            SayName(IsNext(tile) ? VoiceOf(mNumAnsweredCorrect) : content.pContentAudio);
    }

    private static bool IsPlaying(string pool, string channel) =>
        SoundChannel.FindChannel(pool, channel) is { pIsPlaying: true };

    /// <summary>The letter on a tile; null if there is none or it has been munched.</summary>
    private static TileContent? ContentOf(Tile? tile) =>
        tile?.pObjectOnTile.OrNull() is { IsActive: true } content ? content.Get<TileContent>() : null;
}
