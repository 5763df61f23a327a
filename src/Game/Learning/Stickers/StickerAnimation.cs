namespace ZVQMiniGames.TraceMode;

/// <summary>Animates a sticker for a moment, at random intervals or on request: it pulsates, sways or turns.</summary>
public partial class StickerAnimation : Component
{
    public StickerFlick _FlickAnimation = new();
    public StickerRotate _RotateAnimation = new();
    public StickerRotate3D _Rotate3DAnimation = new();
    public StickerWobble _WobbleAnimation = new();

    /// <summary>Pause between two animations, in seconds.</summary>
    public MinMax _IdleTime = new(2, 5);
    public bool _KeepRePlayingAnims = true;

    private Vector3 mOriginalPosition;
    private Vector3 mOriginalScale;
    private Quaternion mOriginalRotation;
    private float mIdleTime;
    private float mTimer;
    private AnimationType mCurrentType;
    private bool mIsInitialized;
    private bool mPlayAnimationOnStart;

    /// <summary>Kinds of motion. Those before MAX are chosen at random.</summary>
    public enum AnimationType
    {
        NONE,
        FLICK,
        WOBBLE,
        ROTATE_CLOCKWISE,
        MAX,
        ROTATE_3D,
    }

    protected override void Start()
    {
        if (!mIsInitialized)
            DoStart();
    }

    protected override void Update()
    {
        if (mCurrentType != AnimationType.NONE)
        {
            if (Find(mCurrentType) is { } motion && !motion.Update(Clock.Delta))
                SwitchState(AnimationType.NONE);
        }
        else if ((mTimer += Clock.Delta) > mIdleTime && _KeepRePlayingAnims)
        {
            PlayRandomAnim();
        }
    }

    /// <summary>Copies the settings of a template.</summary>
    public void CopyConstructor(StickerAnimation anim)
    {
        _FlickAnimation = new StickerFlick(anim._FlickAnimation);
        _RotateAnimation = new StickerRotate(anim._RotateAnimation);
        _Rotate3DAnimation = new StickerRotate3D(anim._Rotate3DAnimation);
        _WobbleAnimation = new StickerWobble(anim._WobbleAnimation);
        _IdleTime = anim._IdleTime;
        _KeepRePlayingAnims = anim._KeepRePlayingAnims;
        DoStart();
    }

    public void DoStart()
    {
        mOriginalPosition = Transform.LocalPosition;
        mOriginalRotation = Transform.Rotation;
        mOriginalScale = Transform.LocalScale;
        mIdleTime = _IdleTime.GetRandomValue();
        mIsInitialized = true;
        if (mPlayAnimationOnStart)
            PlayRandomAnim();
        mPlayAnimationOnStart = false;
    }

    public void SwitchState(AnimationType type)
    {
        if (type == AnimationType.NONE)
        {
            Transform.LocalPosition = mOriginalPosition;
            Transform.Rotation = mOriginalRotation;
            Transform.LocalScale = mOriginalScale;
            mTimer = 0;
        }
        Find(type)?.Start(Transform);
        mCurrentType = type;
    }

    public void SetPosition(Vector3 position) => mOriginalPosition = position;

    public void PlayRandomAnim()
    {
        if (mIsInitialized)
            SwitchState((AnimationType)Chance.Range((int)AnimationType.FLICK, (int)AnimationType.MAX));
        else
            mPlayAnimationOnStart = true;
    }

    public void StopAnimation()
    {
        Transform.Rotation = mOriginalRotation;
        Transform.LocalScale = mOriginalScale;
        mTimer = 0;
    }

    private Motion? Find(AnimationType type) =>
        type switch
        {
            AnimationType.FLICK => _FlickAnimation,
            AnimationType.WOBBLE => _WobbleAnimation,
            AnimationType.ROTATE_CLOCKWISE => _RotateAnimation,
            AnimationType.ROTATE_3D => _Rotate3DAnimation,
            _ => null,
        };
}
