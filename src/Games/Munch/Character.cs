namespace ZVQMiniGames.Chompel.Book;

using System.Collections;
using DEZidaz.Tween;
using ZVQMiniGames.Hop;

/// <summary>The hungry creature: hops from tile to tile and counts its lives.</summary>
public class Character : Hopper
{
    /// <summary>It has a look for each number of lives, from the first layer on, and one without any.</summary>
    public const int NUM_ANIM_LAYERS = 4;

    private const float StuckTime = 5;

    public TilePosition _CurrentPosition;
    public GameManager _GameManager;

    /// <summary>Left to go to the tapped tile.</summary>
    public TilePosition _MoveDistance;
    public bool _IsContinuousMove;

    /// <summary>The game takes notice and clears it.</summary>
    public bool _IsLifeReduced;

    private TileManager mTileManager;

    /// <summary>It has come to the end of its way.</summary>
    public event Action? OnCharacterMovementComplete;

    public TilePosition pStartPosition { get; private set; }

    protected override string SoundPool => GameManager.GetAvailableSFXPool();

    public static int Sign(float value) => Math.Sign(value);

    public void Initialize(TileManager tileManager, int lives)
    {
        mTileManager = tileManager;
        _IsLifeReduced = false;
        pStartPosition = _CurrentPosition;
        mAnimator = Owner.GetBelow<Animator>();
        Reset(lives);
    }

    public override void Reset(int lives)
    {
        base.Reset(lives);
        _IsContinuousMove = false;
        PlayWinAnimation(false);
        Show("Jump");
        ChangeAnimationLayerTo(NUM_ANIM_LAYERS - lives);
        SetPosition(pStartPosition._Row, pStartPosition._Column);
    }

    public void SetPosition(int row, int column)
    {
        _CurrentPosition = new TilePosition(row, column);
        Transform.Position = PlaceOf(_CurrentPosition);
        ShareTile();
    }

    /// <summary>The hopper and the answer below it leave each other room.</summary>
    public void ShareTile()
    {
        foreach (var tile in mTileManager.All())
            tile.Share(tile.pPosition == _CurrentPosition);
        if (mAnimator == null)
            return;
        var aside = new Vector3(mTileManager.GetTile(_CurrentPosition).pHopperAside, 0);
        Tween.Stop(mAnimator.Owner);
        Tween.MoveLocalTo(
            mAnimator.Owner,
            mAnimator.Transform.LocalPosition,
            aside,
            new TweenParam(_MovementTime, EaseType.EaseInOutQuad)
        );
    }

    public void Move(TilePosition direction)
    {
        if (!mCanMove)
            return;
        if (_IsContinuousMove)
            direction =
                _GameManager.pCurrentControlType == ControlType.Click
                    ? GetContinuousMoveDirection(direction)
                    : FollowPath();
        if (direction == default)
        {
            OnCharacterMovementComplete?.Invoke();
            return;
        }
        var target = _CurrentPosition + direction;
        if (mTileManager.IsValidTile(target._Row, target._Column))
        {
            _CurrentPosition = target;
            ShareTile();
            HopTo(PlaceOf(target), TileCollision);
            return;
        }
        // It stands before a wall, and what lies beside that was not asked for.
        _IsContinuousMove = false;
        Play(_BlockedSFX);
    }

    /// <summary>The longer way first, along the row on ties; round whatever stands between. No step if there is no way.</summary>
    public TilePosition GetContinuousMoveDirection(TilePosition distance)
    {
        var isVertical = Math.Abs(distance._Row) > Math.Abs(distance._Column);
        var wanted = isVertical
            ? new TilePosition(Math.Sign(distance._Row), 0)
            : new TilePosition(0, Math.Sign(distance._Column));
        var ways = Reach.From(_CurrentPosition + distance, mTileManager.pRows, mTileManager.pColumns, cell =>
            cell != _CurrentPosition && mTileManager.IsSpecialTile(cell._Row, cell._Column)
        );
        var step =
            !ways.TryGetValue(_CurrentPosition, out var left) || left == 0
                ? default
                : TilePosition
                    .Steps.Prepend(wanted)
                    .First(step => ways.GetValueOrDefault(_CurrentPosition + step, int.MaxValue) < left);
        _IsContinuousMove = step != default;
        _MoveDistance = distance - step;
        return step;
    }

    /// <summary>A wrong munch or a fright costs one life.</summary>
    public void UpdateHealth(bool isCorrect, bool isHitByEnemy)
    {
        if (_NumLives < 0)
            return;
        if (!isCorrect)
        {
            _NumLives--;
            _IsLifeReduced = true;
            ChangeAnimationLayerTo(NUM_ANIM_LAYERS - _NumLives);
            ZVDebug.Log($"_NumLives : {_NumLives}");
        }
        PlayCorrectWrongEffect(isCorrect);
    }

    /// <summary>An enemy was touched.</summary>
    public void TakeHit(SceneObject hitObject)
    {
        UpdateHealth(false, false);
        _GameManager.OnUpdateHealth(false, true);
    }

    public void PlayWinAnimation(bool state)
    {
        if (mAnimator != null)
            mAnimator.Set("Win", state);
    }

    /// <summary>The look for the lives that are left; the last one stays.</summary>
    public void ChangeAnimationLayerTo(int layer)
    {
        if (mAnimator == null || layer >= NUM_ANIM_LAYERS)
            return;
        mAnimator.Set("Avatar", layer - 1);
    }

    /// <summary>What lies on the tile may hold it, or lead it elsewhere.</summary>
    public void TileCollision()
    {
        var kind = mTileManager.GetTile(_CurrentPosition).pType;
        if (kind == TileType.STICKY)
            Stuck(true);
        else if (kind == TileType.PORTAL)
            Disappear();
    }

    /// <summary>It comes free by itself after a while, and goes on.</summary>
    public void Stuck(bool stuck)
    {
        Hold(stuck);
        if (!stuck)
            return;
        SoundChannel.Play(_StuckVO, Constants.VO_POOL, 0, true, Owner);
        StartRoutine(ComeFree());
    }

    public override void Disappear()
    {
        _IsContinuousMove = false;
        if (collider2D != null)
            collider2D.Enabled = false;
        base.Disappear();
    }

    /// <summary>Anywhere but where something sits.</summary>
    public override void Reappear()
    {
        var free = mTileManager
            .All()
            .Where(tile => !mTileManager.IsSpecialTile(tile.pPosition._Row, tile.pPosition._Column))
            .ToArray();
        var cell = free.Length == 0 ? pStartPosition : free[Chance.Range(0, free.Length)].pPosition;
        Play(_AppearSFX);
        // A tile that was tapped meanwhile is as far away as it is from here.
        _MoveDistance += _CurrentPosition - cell;
        SetPosition(cell._Row, cell._Column);
        if (collider2D != null)
            collider2D.Enabled = true;
    }

    protected override void Update()
    {
        if (_IsContinuousMove)
            Move(_MoveDistance);
    }

    private Vector3 PlaceOf(TilePosition cell) =>
        new(mTileManager.GetWorldPosition(cell) + _Offset, Transform.Position.Z);

    private TilePosition FollowPath()
    {
        var next = _GameManager._CharacterPath.GetNextNode(_CurrentPosition);
        _IsContinuousMove = next != null;
        return next == null ? default : next._TilePosition - _CurrentPosition;
    }

    private IEnumerator ComeFree()
    {
        yield return Wait.Seconds(StuckTime);
        Stuck(false);
    }
}
