namespace DEZidaz.Pet;

/// <summary>Its clips, each a state that a trigger of the same name leads to, and their sounds.</summary>
public partial class Character
{
    /// <summary>0 stands, 1 runs as fast as it can.</summary>
    protected const string SpeedParameter = "fSpeed";

    /// <summary>Sounds by the names of clips.</summary>
    public SFXMap[] _SoundMapper;

    /// <summary>The clip that was started last.</summary>
    [NotInScene]
    public string mLastAnimName = "";

    [NotInScene]
    public int mNumLoops;

    [NotInScene]
    public string mIdleAnimName = "";

    public string GetCurrentAnimation() => mLastAnimName;

    public bool IsAnimationPlaying(string inName) => pAnimator is { } animator && animator.IsPlaying(inName);

    /// <summary>Has no effect: clips end by themselves.</summary>
    public void StopAnimAtLoopEnd(string inName) { }

    public virtual void SetupAnimLayers() { }

    public virtual void PlayAnim(string inName) => PlayAnim(inName, 0, 1, 1);

    /// <summary>Speed and layer are those of the state.</summary>
    public virtual void PlayAnim(string inName, int inNumLoops, float inSpeed, int inLayer)
    {
        if (pAnimator is not { } animator)
            return;
        if (!animator.HasState(0, inName))
        {
            Log.Warn($"Anim [{inName}] doesn't exist on {Name}");
            return;
        }
        animator.Play(inName, 0);
        mLastAnimName = inName;
        mNumLoops = inNumLoops;
        if (_SoundMapper.Length > 0)
            PlayAnimSFX(inName, inNumLoops != 0);
    }

    public virtual void PlayAnimSFX(string inName, bool inLooping)
    {
        if (mAudio == null)
            mAudio = Get<SoundSource>();
        if (mAudio == null)
            return;
        var sound = Array.Find(_SoundMapper, one => one._AnimName == inName);
        if (sound is null || LoadSound(sound) is not { } clip)
        {
            mAudio.Stop();
            return;
        }
        (mAudio.Clip, mAudio.Loop, mAudio.Mute) = (clip, inLooping, SoundChannel.pTurnOffSoundGroup);
        mAudio.Play();
    }

    public void OnSFXResLoadingEvent(
        string inURL,
        ResourceLoadEvent inEvent,
        float inProgress,
        object? inObject,
        object? inUserData
    )
    {
        if (inEvent == ResourceLoadEvent.ERROR)
            Log.Error("SFX load failed : " + inURL);
    }

    /// <summary>Counts the loops that are left; the clip itself doesn't care.</summary>
    public void CheckAnimLoop()
    {
        if (mNumLoops > 0 && pAnimator is { } animator)
            mNumLoops -= animator.LoopCount(mLastAnimName);
    }

    public virtual string GetIdleAnimationName() => "Idle";

    public virtual string GetHoverIdleAnimationName() => GetFlutterAnim();

    public virtual bool IsAnimIdle(string inName, out bool outLookAtCamera)
    {
        outLookAtCamera = true;
        return inName == "Idle";
    }

    public virtual void PlayIdleAnimation()
    {
        mIdleAnimName = _CanFly && _Hover ? GetHoverIdleAnimationName() : GetIdleAnimationName();
        PlayAnim(mIdleAnimName, -1, 1, 0);
    }

    /// <summary>Walks or runs as fast as it is.</summary>
    public virtual void PlayMoveAnimation()
    {
        if (pAnimator is { } animator)
            animator.SetFloat(SpeedParameter, (mMoveSpeed > 0 ? mMoveSpeed : _WalkSpeed) / _MaxRunSpeed);
    }

    public virtual string GetFlutterAnim() => "Flutter02";

    public virtual string GetFlyAnim() => "Fly";

    public virtual void PlayFlyAnimation(Character_FlyStage inStage)
    {
        if (inStage == Character_FlyStage.jump)
            PlayAnim("Jump", 0, 1, 0);
        else if (inStage == Character_FlyStage.fly)
            PlayAnim(GetFlyAnim(), -1, 1, 0);
        else if (inStage is Character_FlyStage.flutter or Character_FlyStage.landing)
            PlayAnim(GetFlutterAnim(), -1, 1, 0);
    }

    // What isn't there yet is fetched, and heard the next time.
    private SoundClip? LoadSound(SFXMap sound)
    {
        if (sound._ClipRes != null || sound._ClipResName.Length == 0)
            return sound._ClipRes.OrNull();
        if (ResourceManager.LoadAssetFromBundle(sound._ClipResName, typeof(SoundClip)) is SoundClip clip)
            sound._ClipRes = clip;
        else if (sound._ClipResName.Split('/') is [var kind, var archive, _])
            ResourceManager.Load($"{kind}/{archive}", OnSFXResLoadingEvent, inDontDestroy: true);
        return sound._ClipRes.OrNull();
    }
}
