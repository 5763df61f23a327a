namespace ZVQMiniGames.Hop;

using System.Collections;
using DEZidaz.Tween;

/// <summary>
/// Base class for the child's figure on a board of tiles: it hops, sticks in honey, falls through holes and loses lives. Each game decides
/// where it may go.
/// </summary>
public abstract class Hopper : ZVBehaviour
{
    private const float HoleTime = .6f;

    public Vector2 _Offset;

    /// <summary>Duration of a hop, in seconds.</summary>
    public float _MovementTime = .3f;
    public int _NumLives = 3;

    /// <summary>Stars after a right answer.</summary>
    public Particles? _RightEffect;

    /// <summary>Dust after a wrong answer.</summary>
    public Particles? _WrongEffect;
    public SoundClip? _StuckVO;
    public SoundClip? _JumpSFX;
    public SoundClip? _StuckSFX;
    public SoundClip? _BlockedSFX;
    public SoundClip? _AppearSFX;
    public SoundClip? _DisappearSFX;

    protected Animator? mAnimator;
    private SoundChannel? mSFXChannel;
    private int mSFXUse;

    /// <summary>False while the figure is in the air or stuck.</summary>
    public bool mCanMove { get; private set; } = true;

    /// <summary>Name of a sound pool in which its sounds don't cut off others.</summary>
    protected abstract string SoundPool { get; }

    /// <summary>Lets the figure appear again, perhaps on another tile.</summary>
    public virtual void Reset(int lives)
    {
        StopRoutines();
        StopStuckSound();
        Tween.Stop(Owner);
        _NumLives = lives;
        mCanMove = true;
        Owner.PopIn(0);
    }

    public void PlayLoseAnimation() => Show("Lose");

    public void PlayCorrectWrongEffect(bool correct)
    {
        var effect = correct ? _RightEffect : _WrongEffect;
        if (effect != null)
            effect.Play();
        if (_NumLives > 0)
            Show(correct ? "Correct" : "Wrong");
    }

    /// <summary>Falls through a hole and comes out of another one.</summary>
    public virtual void Disappear()
    {
        mCanMove = false;
        Show("Disappear");
        Play(_DisappearSFX);
        StartRoutine(GoThroughHole());
    }

    /// <summary>Puts the figure on a free tile.</summary>
    public abstract void Reappear();

    public virtual void OnReappearDone() => mCanMove = true;

    protected override void OnDisable() => StopStuckSound();

    protected void HopTo(Vector3 place, Action onLanded)
    {
        mCanMove = false;
        Show("Jump");
        Play(_JumpSFX);
        var from = Transform.Position;
        if (mAnimator != null && Math.Abs(place.X - from.X) > .01f)
        {
            var turn = mAnimator.Transform.LocalEuler;
            var aside = new Vector3(0, place.X > from.X ? 130 : 230, 0);
            Tween.RotateLocalTo(mAnimator.Owner, turn, aside, new TweenParam(_MovementTime / 2));
        }
        Tween.MoveTo(Owner, from, place, new TweenParam(_MovementTime, EaseType.EaseInOutQuad, _ =>
            {
                mCanMove = true;
                onLanded();
            }));
    }

    /// <summary>Makes the figure stick, with a looping sound, or frees it.</summary>
    protected void Hold(bool isHeld)
    {
        StopStuckSound();
        mCanMove = !isHeld;
        Show(isHeld ? "Stuck" : "UnStuck");
        if (!isHeld)
            return;
        mSFXChannel = Play(_StuckSFX);
        if (mSFXChannel != null)
        {
            mSFXChannel.pLoop = true;
            mSFXUse = mSFXChannel.pUse;
        }
    }

    protected void Show(string trigger)
    {
        if (mAnimator != null)
            mAnimator.Trigger(trigger);
    }

    protected SoundChannel? Play(SoundClip? clip) => SoundChannel.Play(clip, SoundPool, 0, true, Owner);

    private IEnumerator GoThroughHole()
    {
        Tween.ScaleTo(Owner, Vector3.One, new Vector3(.02f), new TweenParam(HoleTime, EaseType.EaseInQuad));
        yield return Wait.Seconds(HoleTime);
        Reappear();
        Tween.ScaleTo(Owner, new Vector3(.02f), Vector3.One, new TweenParam(HoleTime, EaseType.EaseOutBack));
        yield return Wait.Seconds(HoleTime);
        OnReappearDone();
    }

    private void StopStuckSound()
    {
        // The channel may be playing another sound by now.
        if (mSFXChannel != null && mSFXChannel.pUse == mSFXUse)
        {
            mSFXChannel.pLoop = false;
            mSFXChannel.Stop();
        }
        mSFXChannel = null;
    }
}
