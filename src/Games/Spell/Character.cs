namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using ZVQMiniGames.Hop;

/// <summary>The hopper in Spell: moves along its path, reacts to what sits there, and loses lives.</summary>
public class Character : Hopper
{
    public TileIndex _CurrentPosition;

    private GameManager mGameManager;
    private BoardManager mBoardManager;
    private TileIndex mStartPosition;
    private bool mMoving;

    /// <summary>Raised when the path has ended or is blocked.</summary>
    public event Action? OnCharacterMovementComplete;

    /// <summary>True while the hopper neither moves nor is held.</summary>
    public bool pIsIdle => mCanMove && !mMoving;

    protected override string SoundPool => GameManager.GetAvailableSFXPool();

    /// <summary>Prepares the hopper for a new board; it starts on its current tile.</summary>
    public void Initialize(GameManager gameManager, BoardManager boardManager, int lives)
    {
        mGameManager = gameManager;
        mBoardManager = boardManager;
        mStartPosition = _CurrentPosition;
        mAnimator = Owner.GetBelow<Animator>();
        Reset(lives);
    }

    public override void Reset(int lives)
    {
        base.Reset(lives);
        mMoving = false;
        Show("Jump");
        ChangeAvatar(lives);
        SetPosition(mStartPosition._Row, mStartPosition._Col);
    }

    public void SetPosition(int row, int column)
    {
        _CurrentPosition = new TileIndex(row, column);
        Transform.Position = PlaceOf(_CurrentPosition);
    }

    /// <summary>Changes the hopper's look to match the lives left.</summary>
    public void ChangeAvatar(int lives)
    {
        if (lives <= 0 || mAnimator == null)
            return;
        mAnimator.Set("AvatarInt", lives);
        Show("Idle");
    }

    public void PlayWinAnimation() => Show("Win");

    /// <summary>Starts along the path, whose first tile is the one where the hopper stands.</summary>
    public void StartMove()
    {
        mMoving = true;
        mGameManager.mCharacterPath.pIsInputEnabled = false;
        mGameManager.mCharacterPath.HidePath();
        mGameManager.SetMunchEnabled(false);
        mGameManager.mCharacterPath.GetNextNode();
        Move();
    }

    /// <summary>Stops the hopper after the current hop.</summary>
    public void StopMove()
    {
        mMoving = false;
        mGameManager.mCharacterPath.pIsInputEnabled = true;
    }

    /// <summary>Shows the hopper's reaction to a munch. A wrong munch or a scare costs a life.</summary>
    public void UpdateHealth(bool isCorrect, bool isHitByEnemy)
    {
        if (_NumLives < 0)
            return;
        if (!isCorrect || isHitByEnemy)
        {
            _NumLives--;
            StopMove();
            ChangeAvatar(_NumLives);
            ZVDebug.Log($"_NumLives : {_NumLives}");
            mGameManager.OnUpdateCharacterHealth(isCorrect, isHitByEnemy);
        }
        PlayCorrectWrongEffect(isCorrect);
    }

    public void TakeHit(SceneObject hitObject) => UpdateHealth(false, true);

    /// <summary>Holds the hopper for some seconds, after which it goes on; 0 frees it at once.</summary>
    public void Stuck(float duration)
    {
        Hold(duration > 0);
        if (mCanMove)
            return;
        Speech.Say(_StuckVO);
        StartRoutine(GoOnAfter(duration));
    }

    public override void Disappear()
    {
        mGameManager.mCharacterPath.pIsInputEnabled = false;
        mMoving = false;
        base.Disappear();
    }

    /// <summary>Puts the hopper on a random tile that has held nothing on this board.</summary>
    public override void Reappear()
    {
        var free = mBoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => tile.pObjectOnTile == null).ToArray();
        var place = free[Chance.Range(0, free.Length)].pIndex;
        Play(_AppearSFX);
        SetPosition(place._Row, place._Col);
    }

    public override void OnReappearDone()
    {
        base.OnReappearDone();
        mGameManager.mCharacterPath.pIsInputEnabled = true;
    }

    private Vector3 PlaceOf(TileIndex place)
    {
        var tile = mBoardManager.pBoard.GetTile(place)!.pPosition;
        return new Vector3(tile.X + _Offset.X, tile.Y + _Offset.Y, Transform.Position.Z);
    }

    private void Move()
    {
        var next = mGameManager.mCharacterPath.GetNextNode();
        var isBlocked = next != null && next.pType is not ("" or nameof(TileType.Walkable));
        if (next == null || isBlocked)
        {
            StopMove();
            OnCharacterMovementComplete?.Invoke();
            if (isBlocked)
                Play(_BlockedSFX);
            return;
        }
        _CurrentPosition = next.pIndex;
        HopTo(PlaceOf(next.pIndex), OnMoveDone);
    }

    private void OnMoveDone()
    {
        if (mBoardManager.pBoard.GetTile(_CurrentPosition)!.pObjectOnTile.OrNull() is { IsActive: true } met)
            met.Send("OnCollisionWithPlayer", Owner);
        // A hopper that is stuck moves on when it is free.
        if (mMoving && mCanMove)
            Move();
    }

    private IEnumerator GoOnAfter(float duration)
    {
        yield return Wait.Seconds(duration);
        Stuck(0);
        if (mMoving)
            Move();
    }
}
