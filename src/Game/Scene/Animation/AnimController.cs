namespace DEZidaz;

/// <summary>
/// Director of scenes that are animated by clips: carries out messages and animation events, such as playing a clip or a sound.
/// </summary>
public class AnimController : ZVBehaviour
{
    /// <summary>Name of the message object, looked up at the start if <see cref="_MessageObject"/> isn't set.</summary>
    public string _MessageObjectName;
    public SceneObject? _MessageObject;
    public Transform? _AvatarMarker;
    public Transform? _PetMarker;
    public Transform? _PostCSAvatarMarker;

    /// <summary>Duration of the cross-fade between two clips in seconds; 0 changes them at once.</summary>
    public float _CrossFade = .2f;
    public float _AnimSpeed = 1;

    /// <summary>Shows the time of the playing clip in the developers' view.</summary>
    public bool _DisplayTime;
    public Vector2 _TimePos = new(10, 10);

    /// <summary>Mutes all sound pools except those in <see cref="_UnmutePool"/> while this component is active.</summary>
    public bool _MuteOtherSounds;
    public List<string> _UnmutePool;

    private SoundChannel? mSnChannel;

    protected override void Start()
    {
        base.Start();
        if (_MessageObject == null && _MessageObjectName.Length > 0)
            OnSetMessageObject(_MessageObjectName);
        mSnChannel = Get<SoundChannel>();
        if (!_MuteOtherSounds)
            return;
        SoundChannel.MuteAll(true);
        foreach (var pool in _UnmutePool)
            SoundChannel.MutePool(pool, false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!_MuteOtherSounds)
            return;
        SoundChannel.MuteAll(false);
        // Pools that the family has switched off stay off.
        SoundChannel.TurnOffPools(SoundChannel.pTurnOffMusicGroup, PoolGroup.MUSIC);
        SoundChannel.TurnOffPools(SoundChannel.pTurnOffSoundGroup, PoolGroup.SOUND);
    }

    protected override void Update()
    {
        if (!_DisplayTime || animation == null || animation.Playing is not { Length: > 0 } clip)
            return;
        DeveloperView.Label(
            FormattableString.Invariant($"{Name} : {animation.GetTime(clip)}"),
            new Rect(_TimePos.X, _TimePos.Y, 400, 20)
        );
    }

    public virtual void OnSetMessageObject(string inName) => _MessageObject = Stage.Find(inName);

    public virtual void OnSendMessage(string inMessage) =>
        (_MessageObject == null ? Owner : _MessageObject).Send(inMessage);

    public virtual void OnSetCrossFade(float inTime) => _CrossFade = inTime;

    public virtual void OnSetAnimSpeed(float inSpeed) => _AnimSpeed = inSpeed;

    /// <summary>Plays a clip on a child object in a loop; the argument is "child/clip".</summary>
    public virtual void OnPlayAnimChild(string inChildAndClip) => PlayOnChild(inChildAndClip, WrapMode.Loop);

    public virtual void OnPlayAnimChildOnce(string inChildAndClip) => PlayOnChild(inChildAndClip, WrapMode.Once);

    public virtual void ObjectPlayAnimation(ClipPlayer inAnimation, string inClip, WrapMode inWrapMode)
    {
        inAnimation.Wrap = inWrapMode;
        inAnimation.SetSpeed(inClip, _AnimSpeed);
        inAnimation.CrossFade(inClip, Math.Max(0, _CrossFade));
    }

    public virtual void TransformPlayAnimRecursively(Transform inTransform, string inClip, WrapMode inWrapMode)
    {
        foreach (var player in inTransform.Owner.GetAllBelow<ClipPlayer>())
            if (player.Find(inClip) != null)
                ObjectPlayAnimation(player, inClip, inWrapMode);
    }

    public virtual void OnPlayAnimOnce(string inClip) => TransformPlayAnimRecursively(transform, inClip, WrapMode.Once);

    public virtual void OnPlayAnim(string inClip) => TransformPlayAnimRecursively(transform, inClip, WrapMode.Loop);

    public virtual void OnPlayWave(SoundClip? inClip)
    {
        if (inClip != null && mSnChannel != null)
            SoundChannel.Play(inClip, mSnChannel.pPool, true);
    }

    /// <summary>Plays a sound in the pool that its settings name, or else in the pool of this object's channel.</summary>
    public virtual void OnPlayWavePool(Sound inSound)
    {
        if (inSound._Settings._Pool.Length == 0)
            OnPlayWave(inSound._AudioClip);
        else if (inSound._AudioClip != null)
            SoundChannel.Play(inSound._AudioClip, inSound._Settings._Pool, 0, true);
    }

    public virtual void OnPlayVO(SoundClip? inClip)
    {
        if (inClip != null)
            SoundChannel.Play(inClip, Speech.Pool, 0, true);
    }

    public virtual void OnDestroyLoadingScreen() => ResourceManager.DestroyLoadScreen();

    public virtual void OnLoadLevel(string inLevel) => ResourceManager.LoadLevel(inLevel);

    private void PlayOnChild(string childAndClip, WrapMode wrap)
    {
        if (childAndClip.Split('/') is not [var name, var clip])
            return;
        if (Owner.FindBelow(name) is { } child)
            TransformPlayAnimRecursively(child.Transform, clip, wrap);
        else
            Log.Error($"{Name} has no child {name}.");
    }
}
