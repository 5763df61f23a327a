namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using ZVQMiniGames.Hop;

/// <summary>The hopper: hops along its way, meets what sits there and counts its lives.</summary>
public class Character : Hopper
{
    public TileIndex _CurrentPosition;

    private GameManager mGameManager;
    private BoardManager mBoardManager;
    private TileIndex mStartPosition;
    private bool mMoving;

    /// <summary>The way is done, or something stands in it.</summary>
    public event Action? OnCharacterMovementComplete;

    /// <summary>Neither hopping nor held.</summary>
    public bool pIsIdle => mCanMove && !mMoving;

    protected override string SoundPool => GameManager.GetAvailableSFXPool();

    /// <summary>For a new board, on the tile where it was put.</summary>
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

    /// <summary>Its look follows the lives that are left.</summary>
    public void ChangeAvatar(int lives)
    {
        if (lives <= 0 || mAnimator == null)
            return;
        mAnimator.Set("AvatarInt", lives);
        Show("Idle");
    }

    public void PlayWinAnimation() => Show("Win");

    /// <summary>Sets out along the way, whose first tile is its own.</summary>
    public void StartMove()
    {
        mMoving = true;
        mGameManager.mCharacterPath.pIsInputEnabled = false;
        mGameManager.mCharacterPath.HidePath();
        mGameManager.SetMunchEnabled(false);
        mGameManager.mCharacterPath.GetNextNode();
        Move();
    }

    /// <summary>The hop that has begun is the last one.</summary>
    public void StopMove()
    {
        mMoving = false;
        mGameManager.mCharacterPath.pIsInputEnabled = true;
    }

    /// <summary>A wrong munch or a fright costs one life.</summary>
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

    /// <summary>Held for some seconds; then it goes on. With none, it is free at once.</summary>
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

    /// <summary>On a tile where nothing ever lay.</summary>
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
