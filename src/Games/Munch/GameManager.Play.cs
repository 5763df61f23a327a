namespace ZVQMiniGames.Chompel.Book;

/// <summary>Input and answers: where the child sends the creature, and what happens when it munches.</summary>
public partial class GameManager
{
    private readonly DEZidaz.Util.Timer mMunchWaitTimer = new();
    private bool mIsInputEnabled;
    private bool mMunchEnabled = true;
    private bool mPathTracingStartedOnCharacterTile;

    /// <summary>ID of the finger that draws the path. Others, such as those of a hand resting on the screen, are ignored.</summary>
    private int mPathFinger;
    private TilePosition mPrevTracedTilePosition = new(-1, -1);

    /// <summary>Tile on which the last finger came down.</summary>
    private Tile? mPressed;

    /// <summary>Time at which the current board appeared. Touches that began earlier were meant for the last one.</summary>
    private double mBoardSince;

    /// <summary>Spoken name of the last right answer, and the praise for it, if any.</summary>
    private SoundClip? mCorrectContentVo;
    private SoundClip? mPraise;

    public static string GetAvailableSFXPool() =>
        IsFree(Constants.SFX_POOL, "SFXChannel") ? Constants.SFX_POOL
        : IsFree(Constants.WM_SFX_POOL1, "SFXChannel1") ? Constants.WM_SFX_POOL1
        : Constants.WM_SFX_POOL2;

    /// <summary>Called by the munch button.</summary>
    public void OnMunch() => OnAnswerCollected();

    public void OnAnswerCollected()
    {
        if (pCurrentControlType == ControlType.Drag)
        {
            if (!mMunchEnabled || IsBoardCleared || _CharacterController._NumLives <= 0 || IsPassing)
                return;
            LetMunch(false);
            mMunchWaitTimer.Start();
        }
        ResetIdle();
        var tile = _TileManager.GetTile(_CharacterController._CurrentPosition);
        if (
            tile.pType != TileType.CONTENT
            || tile.pAnswer.OrNull() is not { } answer
            || mMistakes.IsEcho(answer.pAnswer!)
        )
            return;
        pNumOfAnswerAttempts++;
        var isCorrect = answer.pIsCorrect;
        _CharacterController.UpdateHealth(isCorrect, false);
        OnUpdateHealth(isCorrect, false);
        mPraise = isCorrect ? FindPraise() : null;
        SetAnswer(mQuestion, answer.pAnswer?.Id, null, true);
        var name = answer.pAnswer.GetChosenName();
        if (isCorrect)
            mCorrectContentVo = name;
        else if (_CharacterController._NumLives == 1)
            Speech.Say(name, _OnceChanceVO);
        else if (_CharacterController._NumLives > 0)
            SayWrong(name);
        if (!isCorrect)
            return;
        StopWrongWords();
        _CorrectSFX.Play(null);
        tile.Clear();
        _CharacterController.ShareTile();
        mNumAnsweredCorrect++;
        _UiHUD.UpdateAnswerStatus(mNumAnsweredCorrect);
        if (!IsBoardCleared)
        {
            Speech.Say(mCorrectContentVo, mPraise);
            return;
        }
        _UiHUD.SetScore(++mScore);
        BoardCleared();
    }

    /// <summary>Updates display and sounds after a wrong munch or a scare; the creature has already lost the life.</summary>
    public void OnUpdateHealth(bool isCorrect, bool isHitByEnemy)
    {
        if (isCorrect)
            return;
        _UiHUD.ShowLives(_CharacterController._NumLives);
        if (isHitByEnemy)
        {
            if (_CharacterController._NumLives == 1)
                Speech.Say(_OnceChanceVO);
            else
                _EnemyHitVOs.Play(null);
            SoundChannel.Play(_HitSFX, GetAvailableSFXPool(), 0, true, null);
        }
        else
        {
            _WrongSFX.Play(null);
        }
    }

    /// <summary>Reacts to a lost life: first slows the enemies, then disables them, and ends the game with the last life.</summary>
    public void CheckForGameLose()
    {
        if (!_CharacterController._IsLifeReduced)
            return;
        _CharacterController._IsLifeReduced = false;
        foreach (var enemy in mEnemies)
        {
            if (_CharacterController._NumLives == 2)
                enemy._Speed /= 2;
            else if (_CharacterController._NumLives == 1)
                enemy._IsEnabled = false;
        }
        if (_CharacterController._NumLives <= 0)
            GameLose();
    }

    /// <summary>True while the creature crosses a tile on its path. The answer there isn't the one that the child means.</summary>
    private bool IsPassing =>
        _CharacterController._IsContinuousMove
        && _CharacterPath.GetNextNode(_CharacterController._CurrentPosition) != null;

    private static bool IsFree(string pool, string channel) =>
        SoundChannel.FindChannel(pool, channel) is { pIsPlaying: false };

    private void Listen()
    {
        mMunchWaitTimer.Interval = _DelayBetweenMunch;
        mMunchWaitTimer.Elapsed = _ => LetMunch(true);
        _CharacterController.OnCharacterMovementComplete += OnCharacterMovementComplete;
        // Raw touches instead of the drag gesture: by the time that is recognized, a quick finger has left the creature's tile.
        TouchManager.OnFingerDownEvent += OnPointerDragStart;
        TouchManager.OnTouchEvent += OnPointerDrag;
        TouchManager.OnFingerUpEvent += OnPointerUp;
    }

    private void StopListening()
    {
        StopMunchTimer();
        TouchManager.OnFingerDownEvent -= OnPointerDragStart;
        TouchManager.OnTouchEvent -= OnPointerDrag;
        TouchManager.OnFingerUpEvent -= OnPointerUp;
    }

    /// <summary>
    /// Ends the child's turn on this board. The hopper stops on its path: an enemy further along could still turn a win into a defeat.
    /// </summary>
    private void EndTurn()
    {
        StopMunchTimer();
        mIsInputEnabled = false;
        mPathTracingStartedOnCharacterTile = false;
        _CharacterPath.Clear();
        _CharacterController._IsContinuousMove = false;
        EnableHint(false);
    }

    private void StopMunchTimer()
    {
        mMunchWaitTimer.Stop();
        LetMunch(true);
        _UiHUD.ShowMunchBtn(false);
    }

    private void OnCharacterMovementComplete()
    {
        if (!mIsInputEnabled)
            return;
        if (pCurrentControlType == ControlType.Drag)
            SayAnswer();
        else if (_CharacterController._MoveDistance == default)
            OnAnswerCollected();
    }

    /// <summary>Reads out the answer below the creature, for children who can't read yet.</summary>
    private void SayAnswer()
    {
        var tile = _TileManager.GetTile(_CharacterController._CurrentPosition);
        if (tile.pType == TileType.CONTENT && tile.pAnswer != null && tile.pAnswer.ContentClip != null)
            SoundChannel.Play(tile.pAnswer.ContentClip, Constants.VO_POOL, -10, false, null);
    }

    private void LetMunch(bool isAllowed)
    {
        mMunchEnabled = isAllowed;
        if (_UiHUD._MunchBtn != null)
            _UiHUD._MunchBtn.pState = isAllowed ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    private Tile? TileAt(Vector2 point)
    {
        var place = _TileManager.GetScreenToWorldPosition(point);
        // A path starts wherever the creature is touched. Next to a word, its feet are on the tile below.
        var isOnHopper = pCurrentControlType == ControlType.Drag && _CharacterController.Covers(place);
        return isOnHopper
            ? _TileManager.GetTile(_CharacterController._CurrentPosition)
            : _TileManager.GetTileOfPosition(place);
    }

    private void OnPointerUp(int finger, Vector2 point)
    {
        // A quick finger may report its last tile only when it lifts.
        OnPointerDrag(finger, point);
        var isDrawing = mPathTracingStartedOnCharacterTile;
        if (isDrawing && finger != mPathFinger)
            return;
        mPathTracingStartedOnCharacterTile = false;
        var touch = TouchManager.pInstance?.GetTouchForFinger(finger);
        if (!mIsInputEnabled || touch is { pTouchStartedOnUI: true } || touch?.pTime < mBoardSince)
            return;
        var tile = TileAt(point);
        if (pCurrentControlType == ControlType.Drag)
        {
            OnPointerDragEnd(tile, isDrawing);
            return;
        }
        // A hand that has only rested on the board doesn't send the hopper anywhere.
        if (tile == null || Inputs.IsResting(finger))
            return;
        _CharacterController._MoveDistance = tile.pPosition - _CharacterController._CurrentPosition;
        _CharacterController._IsContinuousMove = true;
    }

    private void OnPointerDragStart(int finger, Vector2 point)
    {
        var tile = TileAt(point);
        var isOnHopper = tile?.pPosition == _CharacterController._CurrentPosition;
        if (mPathTracingStartedOnCharacterTile && finger != mPathFinger && !isOnHopper)
            return;
        mPathTracingStartedOnCharacterTile = false;
        if (
            !mIsInputEnabled
            || pCurrentControlType != ControlType.Drag
            || TouchManager.pInstance?.TouchStartedOnUI(finger) == true
        )
            return;
        _CharacterController._IsContinuousMove = false;
        _CharacterPath.Clear();
        mPressed = tile;
        if (!isOnHopper)
            return;
        mPathTracingStartedOnCharacterTile = true;
        mPathFinger = finger;
        Trace(tile!);
    }

    private void OnPointerDrag(int finger, Vector2 point)
    {
        if (
            mIsInputEnabled
            && mPathTracingStartedOnCharacterTile
            && finger == mPathFinger
            && TileAt(point) is { } tile
            && tile.pPosition != mPrevTracedTilePosition
        )
            Trace(tile);
    }

    /// <param name="tile">Null if the finger has slipped off the board; what it has drawn still counts.</param>
    private void OnPointerDragEnd(Tile? tile, bool hasDrawn)
    {
        // A tap on a tile draws the shortest path there.
        if (!hasDrawn && tile != null && tile == mPressed)
        {
            Trace(_TileManager.GetTile(_CharacterController._CurrentPosition));
            Trace(tile);
            hasDrawn = true;
        }
        // Show a child that stops halfway how to draw a path.
        if (
            tile != null
            && (_CharacterPath.pPathWayPoints is not [_, .., var goal] || goal._TilePosition != tile.pPosition)
        )
            _HintManager!.HintSoon();
        if (!hasDrawn)
            return;
        _CharacterPath.Hide();
        _CharacterController._IsContinuousMove = true;
    }

    /// <summary>Adds a tile to the drawn path, together with those that a quick or diagonal finger has skipped.</summary>
    private void Trace(Tile tile)
    {
        var last = _CharacterPath.pPathWayPoints is [.., var node] ? node._TilePosition : tile.pPosition;
        foreach (var cell in last == tile.pPosition ? [last] : _TileManager.FindWay(last, tile.pPosition).Skip(1))
            _CharacterPath.AddNode(cell, _TileManager.GetTile(cell).pObject.Transform.Position);
        mPrevTracedTilePosition = tile.pPosition;
    }

    private void ProcessKeys()
    {
        if (!mIsInputEnabled || pCurrentControlType != ControlType.Drag)
            return;
        if (mMunchEnabled && ZVInput.GetButtonDown(Constants.SPACE))
        {
            OnAnswerCollected();
            return;
        }
        var step =
            ZVInput.GetButtonDown(Constants.HORIZONTAL)
                ? new TilePosition(0, Character.Sign(ZVInput.GetAxis(Constants.HORIZONTAL)))
            : ZVInput.GetButtonDown(Constants.VERTICAL)
                ? new TilePosition(Character.Sign(ZVInput.GetAxis(Constants.VERTICAL)), 0)
            : default;
        if (step == default)
            return;
        _CharacterController._IsContinuousMove = false;
        _CharacterController.Move(step);
    }
}
