namespace ZVQMiniGames.Chompel.Book;

using System.Collections;
using DEZidaz.Tween;
using ZVQMiniGames.Hop;

/// <summary>The creature in Munch: hops from tile to tile, munches answers and loses lives.</summary>
public class Character : Hopper
{
    /// <summary>Number of animation layers: one for each number of lives left, from three down to none.</summary>
    public const int NUM_ANIM_LAYERS = 4;

    private const float StuckTime = 5;

    public TilePosition _CurrentPosition;
    public GameManager _GameManager;

    /// <summary>Distance left to the tapped tile, in cells.</summary>
    public TilePosition _MoveDistance;
    public bool _IsContinuousMove;

    /// <summary>Set when a life is lost; the game manager reacts and clears it.</summary>
    public bool _IsLifeReduced;

    private TileManager mTileManager;

    /// <summary>Raised when the creature has no step left to take.</summary>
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

    /// <summary>True if the creature is seen at this place of the board.</summary>
    public bool Covers(Vector2 place) =>
        mAnimator != null
        && mAnimator.Owner.GetBelow<SkinnedRenderer>() is { WorldBox: var box }
        && box.Contains(new Vector3(place, box.Center.Z));

    /// <summary>Moves the creature and the answer on its tile apart, so that both stay visible.</summary>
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
        // Blocked by a wall: stop without raising the event, or the creature would munch an answer that the child didn't choose.
        _IsContinuousMove = false;
        Play(_BlockedSFX);
    }

    /// <summary>
    /// Next step of the shortest path, preferably along the longer axis (along the row on ties); default if there is no path.
    /// </summary>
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

    /// <summary>Shows the creature's reaction to a munch. A wrong munch or a scare costs a life.</summary>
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

    /// <summary>Message from an enemy that the creature has touched.</summary>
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

    /// <summary>Shows the look for the remaining lives; with none left, the last look stays.</summary>
    public void ChangeAnimationLayerTo(int layer)
    {
        if (mAnimator == null || layer >= NUM_ANIM_LAYERS)
            return;
        mAnimator.Set("Avatar", layer - 1);
    }

    /// <summary>Reacts to the tile the creature has landed on: a sticky one holds it, a portal sends it elsewhere.</summary>
    public void TileCollision()
    {
        var kind = mTileManager.GetTile(_CurrentPosition).pType;
        if (kind == TileType.STICKY)
            Stuck(true);
        else if (kind == TileType.PORTAL)
            Disappear();
    }

    /// <summary>Holds the creature on a sticky tile, or frees it. It comes free by itself after a few seconds.</summary>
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

    /// <summary>Puts the creature on a random tile without an obstacle or enemy.</summary>
    public override void Reappear()
    {
        var free = mTileManager
            .All()
            .Where(tile => !mTileManager.IsSpecialTile(tile.pPosition._Row, tile.pPosition._Column))
            .ToArray();
        var cell = free.Length == 0 ? pStartPosition : free[Chance.Range(0, free.Length)].pPosition;
        Play(_AppearSFX);
        // Keep the tapped target: measure the remaining distance from the new tile.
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
