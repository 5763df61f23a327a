namespace ZVQMiniGames.Chompel.Book;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The hungry creature: hops from tile to tile and counts its lives.</summary>
public class Character : ZVBehaviour
{
    private const float StuckTime = 5, HoleTime = .6f;

    public TilePosition _CurrentPosition;
    public Vector2 _Offset;

    /// <summary>Seconds for one hop.</summary>
    public float _MovementTime = .3f;

    /// <summary>Stars for a right munch, a cloud for a wrong one.</summary>
    public Particles? _RightEffect, _WrongEffect;
    public ClipPlayer _Body;
    public string _IdleClip = "IdleStand", _JumpClip = "Run", _MunchClip = "EatFoodBowl", _WrongClip = "Refuse", _StuckClip = "SitSad", _WinClip = "TrickDance", _LoseClip = "SitSad";
    public SoundClip? _StuckVO, _JumpSFX, _StuckSFX, _BlockedSFX, _AppearSFX, _DisappearSFX;
    public GameManager _GameManager;

    /// <summary>Left to go to the tapped tile.</summary>
    public TilePosition _MoveDistance;
    public bool _IsContinuousMove;
    public int _NumLives = 3;

    /// <summary>The game takes notice and clears it.</summary>
    public bool _IsLifeReduced;

    private TileManager mTileManager;
    private bool mCanMove = true;
    private bool mIsWinning;

    public event Action? OnCharacterMovementComplete;

    public TilePosition pStartPosition { get; private set; }

    public static int Sign(float value) => Math.Sign(value);

    public void Initialize(TileManager tileManager, int lives)
    {
        (mTileManager, _IsLifeReduced, pStartPosition) = (tileManager, false, _CurrentPosition);
        Reset(lives);
    }

    public void Reset(int lives)
    {
        StopRoutines();
        Tween.Stop(Owner);
        (_NumLives, mCanMove, _IsContinuousMove, mIsWinning) = (lives, true, false, false);
        Transform.LocalScale = Vector3.One;
        SetPosition(pStartPosition._Row, pStartPosition._Column);
        Show(_IdleClip);
    }

    public void SetPosition(int row, int column)
    {
        _CurrentPosition = new TilePosition(row, column);
        Transform.Position = PlaceOf(_CurrentPosition);
    }

    public void Move(TilePosition direction)
    {
        if (!mCanMove) return;
        if (_IsContinuousMove) direction = _GameManager.pCurrentControlType == ControlType.Click ? GetContinuousMoveDirection(direction) : GetContinuousMoveDirectionFromCharacterPath();
        if (direction == default)
        {
            OnCharacterMovementComplete?.Invoke();
            return;
        }
        var target = _CurrentPosition + direction;
        if (mTileManager.IsValidTile(target._Row, target._Column))
        {
            _CurrentPosition = target;
            MoveTo(target._Row, target._Column);
            return;
        }
        // It stands before a wall: the rest of a drawn way leads through it.
        if (_GameManager.pCurrentControlType == ControlType.Drag) _IsContinuousMove = false;
        Play(_BlockedSFX);
    }

    /// <summary>The longer way first, along the row on ties; round whatever stands between. No step if there is no way.</summary>
    public TilePosition GetContinuousMoveDirection(TilePosition distance)
    {
        var isVertical = Math.Abs(distance._Row) > Math.Abs(distance._Column);
        var wanted = isVertical ? new TilePosition(Math.Sign(distance._Row), 0) : new TilePosition(0, Math.Sign(distance._Column));
        var ways = Reach.From(_CurrentPosition + distance, mTileManager.pRows, mTileManager.pColumns, cell => cell != _CurrentPosition && mTileManager.IsSpecialTile(cell._Row, cell._Column));
        var step = !ways.TryGetValue(_CurrentPosition, out var left) || left == 0 ? default
            : TilePosition.Steps.Prepend(wanted).First(step => ways.GetValueOrDefault(_CurrentPosition + step, int.MaxValue) < left);
        _IsContinuousMove = step != default;
        _MoveDistance = distance - step;
        return step;
    }

    /// <summary>A wrong munch or a fright costs one life.</summary>
    public void UpdateHealth(bool isCorrect, bool isHitByEnemy)
    {
        if (_NumLives < 0) return;
        if (!isCorrect)
        {
            _NumLives--;
            _IsLifeReduced = true;
        }
        PlayCorrectWrongEffect(isCorrect);
    }

    /// <summary>An enemy was touched.</summary>
    public void TakeHit(SceneObject hitObject)
    {
        UpdateHealth(false, false);
        _GameManager.OnUpdateHealth(false, true);
    }

    public void PlayCorrectWrongEffect(bool correct)
    {
        var effect = correct ? _RightEffect : _WrongEffect;
        if (effect != null) effect.Play();
        StartRoutine(PlayOnce(correct ? _MunchClip : _WrongClip));
    }

    public void PlayWinAnimation(bool state)
    {
        mIsWinning = state;
        Show(state ? _WinClip : _IdleClip);
    }

    public void PlayLoseAnimation() => Show(_LoseClip);

    protected override void Update()
    {
        if (_IsContinuousMove) Move(_MoveDistance);
    }

    private Vector3 PlaceOf(TilePosition cell) => new(mTileManager.GetWorldPosition(cell) + _Offset, Transform.Position.Z);

    private TilePosition GetContinuousMoveDirectionFromCharacterPath()
    {
        var next = _GameManager._CharacterPath.GetNextNode(_CurrentPosition);
        _IsContinuousMove = next != null;
        return next == null ? default : next._TilePosition - _CurrentPosition;
    }

    private void MoveTo(int row, int column)
    {
        mCanMove = false;
        Show(_JumpClip);
        Play(_JumpSFX);
        var (from, to) = (Transform.Position, PlaceOf(new TilePosition(row, column)));
        if (Math.Abs(to.X - from.X) > .01f) _Body.Transform.LocalRotation = Maths.Turn(0, to.X > from.X ? 130 : 230, 0);
        Tween.MoveTo(Owner, from, to, new TweenParam(_MovementTime, EaseType.EaseInOutQuad, _ => Arrive()));
    }

    private void Arrive()
    {
        mCanMove = true;
        if (!_IsContinuousMove || _MoveDistance == default) Show(_IdleClip);
        var kind = mTileManager.GetTile(_CurrentPosition).pType;
        if (kind == TileType.STICKY) StartRoutine(Stick());
        else if (kind == TileType.PORTAL) StartRoutine(GoThroughHole());
    }

    private IEnumerator Stick()
    {
        mCanMove = false;
        Show(_StuckClip);
        Play(_StuckSFX);
        SoundChannel.Play(_StuckVO, Constants.VO_POOL, 0, false, null);
        yield return Wait.Seconds(StuckTime);
        mCanMove = true;
        Show(_IdleClip);
    }

    private IEnumerator GoThroughHole()
    {
        (_IsContinuousMove, mCanMove) = (false, false);
        Play(_DisappearSFX);
        Tween.ScaleTo(Owner, Vector3.One, new Vector3(.02f), new TweenParam(HoleTime, EaseType.EaseInQuad));
        yield return Wait.Seconds(HoleTime);
        var free = mTileManager.All().Where(tile => !mTileManager.IsSpecialTile(tile.pPosition._Row, tile.pPosition._Column)).ToArray();
        if (free.Length > 0)
        {
            var cell = free[Chance.Range(0, free.Length)].pPosition;
            SetPosition(cell._Row, cell._Column);
        }
        Play(_AppearSFX);
        Tween.ScaleTo(Owner, new Vector3(.02f), Vector3.One, new TweenParam(HoleTime, EaseType.EaseOutBack));
        yield return Wait.Seconds(HoleTime);
        mCanMove = true;
    }

    private IEnumerator PlayOnce(string clip)
    {
        Show(clip);
        yield return Wait.Seconds(1);
        if (!mIsWinning && _Body.Playing == clip) Show(_IdleClip);
    }

    private void Show(string clip)
    {
        if (_Body.Playing != clip) _Body.CrossFade(clip, .12f);
    }

    private void Play(SoundClip? clip) => SoundChannel.Play(clip, GameManager.GetAvailableSFXPool(), 0, true, null);
}
