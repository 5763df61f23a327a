/*
 * Each activation first tries to start a clip, then applies a set of animator parameters. OnCreate
 * finds the players and stores the default clip and its wrap mode, to which Update returns once
 * the chosen clip has ended or its time is up. With a filled _AnimationList, the fields for clip,
 * time, fade, wrap mode and sound only hold the current choice, which TakeNext overwrites. Clips
 * and parameter sets keep separate indexes, so the two can get out of step.
 */
namespace DEZidaz;

/// <summary>Clickable object that plays a clip, or sets animator parameters, on every activation: in turn or at random.</summary>
public class ObjectClickableAnimate : ObjectClickable
{
    private const float Fade = .3f;

    /// <summary>Object whose clips and animator are used. If null, only this object's clips are.</summary>
    public SceneObject? _Object;

    /// <summary>Seconds before the default clip returns; 0 lets the clip end by itself.</summary>
    public float _Time;
    public float _ReturnFade = Fade;
    public Clip? _Animation;
    public WrapMode _WrapMode = WrapMode.Loop;
    public SoundClip? _Audio;
    public SoundChannel? _SnChannel;
    public AnimationInfo[] _AnimationList;
    public List<AnimatorInfoList> _AnimatorList;
    public bool _RandomAnimation;

    /// <summary>Index of the parameter set that was last applied.</summary>
    protected int mNextAnimatorIndex;

    private ClipPlayer? mAnimation;
    private Animator? mAnimator;
    private string mDefaultAnimation = "";
    private WrapMode mDefaultWrapMode;
    /// <summary>
    /// Seconds left until the default clip returns; runs down only while the chosen clip plays and
    /// _Time is above 0.
    /// </summary>
    private float mTime;
    private int mNextAnimationIndex;

    protected override void OnCreate()
    {
        base.OnCreate();
        var driven = _Object == null ? Owner : _Object;
        mAnimation = driven.Get<ClipPlayer>();
        if (_Object != null)
            mAnimator = driven.Get<Animator>();
        if (mAnimation != null)
        {
            mDefaultAnimation = mAnimation.Default == null ? "" : mAnimation.Default.Name;
            // Must be read before the first click, because PlayClip overwrites the wrap mode of
            // the player.
            mDefaultWrapMode = mAnimation.Wrap;
        }
        if (_SnChannel == null)
            _SnChannel = Get<SoundChannel>();
    }

    protected override void Update()
    {
        base.Update();
        if (_Animation == null || mAnimation == null)
            return;
        if (mAnimation.IsPlaying(_Animation.Name))
        {
            if (_Time <= 0 || (mTime -= Clock.Delta) > 0)
                return;
            // Restarts the countdown, so if the clip still counts as playing, the next return is
            // tried after another _Time seconds and not in every update.
            mTime = _Time;
            ReturnToDefault();
        }
        else if (!mAnimation.IsPlaying(mDefaultAnimation))
        {
            ReturnToDefault();
        }
    }

    public override void OnActivate()
    {
        base.OnActivate();
        // Goes first, because TakeNext may replace _Audio, which PlayAnimatorInfos plays too.
        PlayClip();
        PlayNextAnimatorInfos();
    }

    /// <summary>Replaces the animator and its parameter sets, for objects that change their look.</summary>
    protected void SetAnimator(Animator? animator, List<AnimatorInfoList> infos)
    {
        mAnimator = animator;
        _AnimatorList = infos;
        mNextAnimatorIndex = 0;
    }

    public virtual void PlayNextAnimatorInfos()
    {
        if (_AnimatorList.Count == 0)
            return;
        // In turn, three sets are applied in the order 1, 2, 0, since the index starts at 0 and is
        // raised before use.
        PlayAnimatorInfos(
            _RandomAnimation ? Chance.Range(0, _AnimatorList.Count) : (mNextAnimatorIndex + 1) % _AnimatorList.Count
        );
    }

    public void PlayAnimatorInfos(int inIndex)
    {
        if (mAnimator == null || inIndex < 0 || inIndex >= _AnimatorList.Count)
            return;
        // Stored even for a direct call, so the turn continues from the set chosen here.
        mNextAnimatorIndex = inIndex;
        foreach (var info in _AnimatorList[inIndex]._AnimInfos)
            mAnimator.Apply(info);
        PlayAudio();
    }

    private void PlayClip()
    {
        // A click during the chosen clip neither restarts it nor uses up a turn of the list.
        if (mAnimation == null || _Animation != null && mAnimation.IsPlaying(_Animation.Name))
            return;
        if (_AnimationList.Length > 0)
            TakeNext();
        // If the clip is missing or can't start, wrap mode, countdown and sound stay untouched,
        // but the turn in the list has already moved on.
        if (_Animation == null || !mAnimation.CrossFade(_Animation.Name, Fade))
            return;
        mAnimation.Wrap = _WrapMode;
        mTime = _Time;
        PlayAudio();
    }

    private void TakeNext()
    {
        var next = _AnimationList[_RandomAnimation ? Chance.Range(0, _AnimationList.Length) : mNextAnimationIndex];
        if (!_RandomAnimation)
            mNextAnimationIndex = (mNextAnimationIndex + 1) % _AnimationList.Length;
        _Animation = mAnimation!.Find(next._AnimationName);
        _Time = next._Time;
        _ReturnFade = next._ReturnFade;
        _WrapMode = next._WrapMode;
        _Audio = next._Audio;
    }

    private void ReturnToDefault()
    {
        if (mAnimation!.CrossFade(mDefaultAnimation, _ReturnFade))
            mAnimation.Wrap = mDefaultWrapMode;
    }

    private void PlayAudio()
    {
        if (_Audio == null || _SnChannel == null)
            return;
        _SnChannel.pClip = _Audio;
        _SnChannel.Play();
    }

    /// <summary>Clip that a click can play, with its settings and its sound.</summary>
    [SceneRecord]
    public class AnimationInfo
    {
        public string _AnimationName = "";
        public float _Time;
        public float _ReturnFade = Fade;
        public WrapMode _WrapMode = WrapMode.Loop;
        public SoundClip? _Audio;
    }
}
