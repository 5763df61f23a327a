namespace ZVQMiniGames.Hop;

using System.Collections;
using DEZidaz.Tween;

/// <summary>The child's figure on a board: it hops, sticks in honey, falls through holes and counts its lives. Each game says where it may go.</summary>
public abstract class Hopper : ZVBehaviour
{
    private const float HoleTime = .6f;

    public Vector2 _Offset;

    /// <summary>Seconds for one hop.</summary>
    public float _MovementTime = .3f;
    public int _NumLives = 3;

    /// <summary>Stars for a right munch, dust for a wrong one.</summary>
    public Particles? _RightEffect;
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

    /// <summary>Neither in the air nor held.</summary>
    public bool mCanMove { get; private set; } = true;

    /// <summary>Where its next sound cuts off no other.</summary>
    protected abstract string SoundPool { get; }

    /// <summary>It comes anew, perhaps to another tile.</summary>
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

    /// <summary>Through a hole, and out of another one.</summary>
    public virtual void Disappear()
    {
        mCanMove = false;
        Show("Disappear");
        Play(_DisappearSFX);
        StartRoutine(GoThroughHole());
    }

    /// <summary>On a tile where it finds room.</summary>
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

    /// <summary>Held, with a sound that lasts as long, or free again.</summary>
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
        // Another sound may have the channel by now.
        if (mSFXChannel != null && mSFXChannel.pUse == mSFXUse)
        {
            mSFXChannel.pLoop = false;
            mSFXChannel.Stop();
        }
        mSFXChannel = null;
    }
}
