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

    /// <summary>Stars for a right munch, dust for a wrong one.</summary>
    public Particles? _RightEffect, _WrongEffect;
    public SoundClip? _StuckVO, _JumpSFX, _StuckSFX, _BlockedSFX, _AppearSFX, _DisappearSFX;

    private GameManager mGameManager;
    private BoardManager mBoardManager;
    private Animator? mAnimator;
    private SoundChannel? mSFXChannel;
    private int mSFXUse;
    private TileIndex mStartPosition;
    private bool mMoving;

    /// <summary>The way is done, or something stands in it.</summary>
    public event Action? OnCharacterMovementComplete;

    public bool mCanMove { get; private set; } = true;

    /// <summary>Neither hopping nor held.</summary>
    public bool pIsIdle => mCanMove && !mMoving;

    protected override void OnDisable() => StopStuckSound();

    /// <summary>For a new board, on the tile where it was put.</summary>
    public void Initialize(GameManager gameManager, BoardManager boardManager, int lives)
    {
        (mGameManager, mBoardManager, mStartPosition, mAnimator) = (gameManager, boardManager, _CurrentPosition, Owner.GetBelow<Animator>());
        Reset(lives);
    }

    public void Reset(int lives)
    {
        StopRoutines();
        StopStuckSound();
        Tween.Stop(Owner);
        (_NumLives, mMoving, mCanMove) = (lives, false, true);
        Transform.LocalScale = Vector3.One;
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
        if (lives <= 0 || mAnimator == null) return;
        mAnimator.Set("AvatarInt", lives);
        Show("Idle");
    }

    public void PlayWinAnimation() => Show("Win");

    public void PlayLoseAnimation() => Show("Lose");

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
        if (_NumLives < 0) return;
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
        mCanMove = duration <= 0;
        Show(mCanMove ? "UnStuck" : "Stuck");
        if (mCanMove) return;
        mSFXChannel = Play(_StuckSFX, null);
        if (mSFXChannel != null) (mSFXChannel.pLoop, mSFXUse) = (true, mSFXChannel.pUse);
        Speech.Say(_StuckVO);
        StartRoutine(GoOnAfter(duration));
    }

    public void Disappear()
    {
        mGameManager.mCharacterPath.pIsInputEnabled = false;
        (mMoving, mCanMove) = (false, false);
        Show("Disappear");
        Play(_DisappearSFX, Owner);
        StartRoutine(GoThroughHole());
    }

    /// <summary>On a tile where nothing ever lay.</summary>
    public void Reappear()
    {
        var free = mBoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => tile.pObjectOnTile == null).ToArray();
        var place = free[Chance.Range(0, free.Length)].pIndex;
        Play(_AppearSFX, Owner);
        SetPosition(place._Row, place._Col);
    }

    public void OnReappearDone()
    {
        mCanMove = true;
        mGameManager.mCharacterPath.pIsInputEnabled = true;
    }

    public void PlayCorrectWrongEffect(bool correct)
    {
        var effect = correct ? _RightEffect : _WrongEffect;
        if (effect != null) effect.Play();
        if (_NumLives > 0) Show(correct ? "Correct" : "Wrong");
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
            if (isBlocked) Play(_BlockedSFX, Owner);
            return;
        }
        _CurrentPosition = next.pIndex;
        MoveTo(PlaceOf(next.pIndex));
    }

    private void MoveTo(Vector3 place)
    {
        mCanMove = false;
        Show("Jump");
        Play(_JumpSFX, Owner);
        var from = Transform.Position;
        if (mAnimator != null && Math.Abs(place.X - from.X) > .01f) mAnimator.Transform.LocalRotation = Maths.Turn(0, place.X > from.X ? 130 : 230, 0);
        Tween.MoveTo(Owner, from, place, new TweenParam(_MovementTime, EaseType.EaseInOutQuad, _ => OnMoveDone()));
    }

    private void OnMoveDone()
    {
        mCanMove = true;
        if (mBoardManager.pBoard.GetTile(_CurrentPosition)!.pObjectOnTile.OrNull() is { IsActive: true } met) met.Send("OnCollisionWithPlayer", Owner);
        // Who sticks goes on when it is free.
        if (mMoving && mCanMove) Move();
    }

    private IEnumerator GoOnAfter(float duration)
    {
        yield return Wait.Seconds(duration);
        StopStuckSound();
        Stuck(0);
        if (mMoving) Move();
    }

    private IEnumerator GoThroughHole()
    {
        Tween.ScaleTo(Owner, Vector3.One, new Vector3(.02f), new TweenParam(HoleTime, EaseType.EaseInQuad));
        yield return Wait.Seconds(HoleTime);
        Reappear();
        Tween.ScaleTo(Owner, new Vector3(.02f), Vector3.One, new TweenParam(HoleTime, EaseType.EaseOutBack));
        yield return Wait.Seconds(HoleTime);
        OnReappearDone();
    }

    private void Show(string trigger)
    {
        if (mAnimator != null) mAnimator.Trigger(trigger);
    }

    private void StopStuckSound()
    {
        // Another sound may have the channel by now.
        if (mSFXChannel != null && mSFXChannel.pUse == mSFXUse)
        {
            mSFXChannel.pLoop = false;
            mSFXChannel.Stop();
        }
        mSFXChannel = null;
    }

    private static SoundChannel? Play(SoundClip? clip, SceneObject? eventTarget) => SoundChannel.Play(clip, GameManager.GetAvailableSFXPool(), 0, true, eventTarget);
}
