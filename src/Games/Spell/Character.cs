namespace ZVQMiniGames.Sequence.ChompelSpelling;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The hopper: hops along its way, meets what sits there and counts its lives.</summary>
public class Character : ZVBehaviour
{
    private const float HoleTime = .6f;

    public TileIndex _CurrentPosition;
    public Vector2 _Offset;

    /// <summary>Seconds for one hop.</summary>
    public float _MovementTime = .3f;
    public int _NumLives = 3;
    public GameManager mGameManager;
    public BoardManager mBoardManager;
    public ClipPlayer _Body;
    public Particles _RightEffect;
    public string _IdleClip = "IdleStand", _JumpClip = "Run", _MunchClip = "EatFoodBowl", _WrongClip = "Refuse", _StuckClip = "SitSad", _WinClip = "TrickDance", _LoseClip = "SitSad";
    public SoundClip? _StuckVO, _JumpSFX, _StuckSFX, _BlockedSFX, _AppearSFX, _DisappearSFX;

    private bool mMoving;

    /// <summary>The way is done, or something stands in it.</summary>
    public event Action? OnCharacterMovementComplete;

    public bool mCanMove { get; private set; } = true;

    /// <summary>Neither hopping nor held.</summary>
    public bool pIsIdle => mCanMove && !mMoving;

    private BookCharacterTilePath Path => mGameManager.mCharacterPath;

    /// <summary>For a new board.</summary>
    public void Initialize(TileIndex start, int lives)
    {
        StopRoutines();
        Tween.Stop(Owner);
        (_NumLives, mMoving, mCanMove) = (lives, false, true);
        Transform.LocalScale = Vector3.One;
        SetPosition(start);
        Show(_IdleClip);
    }

    public void SetPosition(TileIndex place)
    {
        _CurrentPosition = place;
        Transform.Position = PlaceOf(place);
    }

    /// <summary>Sets out along the drawn way, whose first tile is its own.</summary>
    public void StartMove()
    {
        mMoving = true;
        Path.pIsInputEnabled = false;
        Path.HidePath();
        Path.GetNextNode();
        Move();
    }

    /// <summary>The hop that has begun is the last one.</summary>
    public void StopMove()
    {
        mMoving = false;
        Path.Clear();
        Path.pIsInputEnabled = true;
    }

    /// <summary>A wrong munch or a fright costs one life.</summary>
    public void UpdateHealth(bool isCorrect, bool isHitByEnemy, SoundClip? munched = null)
    {
        StartRoutine(PlayOnce(isCorrect ? _MunchClip : _WrongClip));
        if (isCorrect)
        {
            _RightEffect.Play();
            return;
        }
        _NumLives--;
        StopMove();
        mGameManager.OnUpdateCharacterHealth(isHitByEnemy, munched);
    }

    /// <summary>Held for some seconds; then it goes on.</summary>
    public void Stuck(float duration)
    {
        mCanMove = false;
        Play(_StuckSFX);
        Speech.Say(_StuckVO);
        Show(_StuckClip);
        StartRoutine(GoOnAfter(duration));
    }

    /// <summary>Comes out on a free tile.</summary>
    public void Disappear()
    {
        (mMoving, mCanMove) = (false, false);
        Path.Clear();
        StartRoutine(GoThroughHole());
    }

    public void PlayWinAnimation() => Show(_WinClip);

    public void PlayLoseAnimation() => Show(_LoseClip);

    private Vector3 PlaceOf(TileIndex place)
    {
        var tile = mBoardManager.pBoard.GetTile(place)!.pPosition;
        return new Vector3(tile.X + _Offset.X, tile.Y + _Offset.Y, Transform.Position.Z);
    }

    private void Move()
    {
        var next = Path.GetNextNode();
        var isBlocked = next?.pType == nameof(TileType.Blocked);
        if (isBlocked) Play(_BlockedSFX);
        if (next == null || isBlocked)
        {
            Show(_IdleClip);
            StopMove();
            OnCharacterMovementComplete?.Invoke();
            return;
        }
        mCanMove = false;
        _CurrentPosition = next.pIndex;
        Show(_JumpClip);
        Play(_JumpSFX);
        var (from, to) = (Transform.Position, PlaceOf(next.pIndex));
        if (Math.Abs(to.X - from.X) > .01f) _Body.Transform.LocalRotation = Maths.Turn(0, to.X > from.X ? 130 : 230, 0);
        Tween.MoveTo(Owner, from, to, new TweenParam(_MovementTime, EaseType.EaseInOutQuad, _ => OnMoveDone()));
    }

    private void OnMoveDone()
    {
        mCanMove = true;
        if (mBoardManager.pBoard.GetTile(_CurrentPosition)!.pObjectOnTile.OrNull() is { IsActive: true } met && met.Get<Enemy>() is { } enemy) enemy.OnCollisionWithPlayer(this);
        if (mMoving && mCanMove) Move();
    }

    private IEnumerator GoOnAfter(float duration)
    {
        yield return Wait.Seconds(duration);
        mCanMove = true;
        if (mMoving) Move();
    }

    private IEnumerator GoThroughHole()
    {
        Play(_DisappearSFX);
        Tween.ScaleTo(Owner, Vector3.One, new Vector3(.02f), new TweenParam(HoleTime, EaseType.EaseInQuad));
        yield return Wait.Seconds(HoleTime);
        var free = mBoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => tile.pObjectOnTile == null).ToArray();
        SetPosition(free[Chance.Range(0, free.Length)].pIndex);
        Play(_AppearSFX);
        Tween.ScaleTo(Owner, new Vector3(.02f), Vector3.One, new TweenParam(HoleTime, EaseType.EaseOutBack));
        yield return Wait.Seconds(HoleTime);
        mCanMove = true;
        Show(_IdleClip);
        Path.pIsInputEnabled = true;
    }

    private IEnumerator PlayOnce(string clip)
    {
        Show(clip);
        yield return Wait.Seconds(1);
        if (_Body.Playing == clip && pIsIdle) Show(_IdleClip);
    }

    private void Show(string clip)
    {
        if (_Body.Playing != clip) _Body.CrossFade(clip, .12f);
    }

    private static void Play(SoundClip? clip) => SoundChannel.Play(clip, Chompel.Book.GameManager.GetAvailableSFXPool(), 0, true, null);
}
