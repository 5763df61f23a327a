namespace DEZidaz;

/// <summary>
/// Audio channel, on which every sound plays. Channels belong to named pools. If a pool is exhausted, the channel with the lowest priority
/// is taken from its owner, which receives a STOP event.
/// </summary>
[Needs(typeof(SoundSource))]
public partial class SoundChannel : ZVBehaviour, ISoundChannel
{
    private const float Free = -1;

    public string _Pool = "";
    public int _Priority;
    public float _RolloffBegin;
    public float _RolloffEnd = float.PositiveInfinity;
    public float _RolloffMinVolume;
    public float _RolloffMaxVolume = 1;
    public bool _UseRolloffDistance;

    /// <summary>True if the channel survives scene changes. A duplicate of it in the same pool then destroys itself.</summary>
    public bool _Persistent;
    public bool _ReleaseOnStop = true;
    public bool _FollowListener;
    public SceneObject? _EventTarget;
    public SoundTriggerList _Triggers;
    public SoundClip[] _ClipQueue;
    public SoundTriggerList[] _TriggerQueue;
    public bool _LoopQueue;
    public bool _RandomQueue;

    /// <summary>Debug option: draws the distances at which the sound starts to fade and ends.</summary>
    public bool _Draw;

    private SoundSource mSource = null!;
    private float mUseTime = Free;

    public string pName => Owner.Name;
    public string pPool => _Pool;
    public int pPriority
    {
        get => _Priority;
        set => _Priority = value;
    }
    public float pUseTime => mUseTime;
    public bool pInUse => mUseTime != Free;
    public SoundSource? pAudioSource => mSource;
    public SceneObject pSceneObject => Owner;
    public Transform pTransform => Transform;
    public bool pReleaseOnStop
    {
        get => _ReleaseOnStop;
        set => _ReleaseOnStop = value;
    }
    public bool pFollowListener
    {
        get => _FollowListener;
        set => _FollowListener = value;
    }
    public SceneObject? pEventTarget
    {
        get => _EventTarget;
        set => _EventTarget = value;
    }
    public bool pLoopQueue
    {
        get => _LoopQueue;
        set => _LoopQueue = value;
    }
    public SoundSettings? pDefaultSettings { get; set; }

    protected override void OnCreate()
    {
        mSource = audio!;
        mVolume = mSource.Volume;
        if (ReferenceEquals(Owner, mChannelUnderConstruction))
            return;
        if (_Persistent)
        {
            if (FindChannel(_Pool, pName) != null)
            {
                mSource.Enabled = false;
                Destroy(Owner);
                return;
            }
            // A child would be destroyed along with its parent's scene.
            Owner.SetParent(null);
            Owner.Keep();
        }
        if (!Enabled)
            Log.Error("ERROR: Adding a disabled channel is not a good idea. channel = " + pName);
        AddChannel(this);
        if (!mSource.PlayOnStart)
            return;
        mSource.PlayOnStart = false;
        if (mSource.Clip != null)
        {
            pClip = mSource.Clip;
            mUseTime = (float)Clock.Game;
            mDelayedStart = true;
            mSource.Stop();
            // Applies ducking, since somebody may be speaking.
            SyncVolume();
        }
        else if (_ClipQueue.Length > 0)
        {
            if (_RandomQueue)
                Utilities.Shuffle(_ClipQueue);
            Play();
        }
    }

    protected override void OnEnable()
    {
        // A channel that is still being created has no pool yet.
        if (
            !_Persistent
            && !ReferenceEquals(Owner, mChannelUnderConstruction)
            && FindPool(_Pool) is { } pool
            && !pool.pChannels.Contains(this)
        )
            pool.pChannels.Add(this);
    }

    protected override void Start() => SaveCurrentToDefaultSettings();

    protected override void Update()
    {
        Tick();
        if (_Draw && _UseRolloffDistance)
            DrawRolloff();
    }

    protected override void OnDisable()
    {
        if (_Persistent)
            return;
        if (pInUse)
            DoRelease(true);
        FindPool(_Pool)?.pChannels.Remove(this);
    }

    protected override void OnPause(bool paused) => mAppPaused = paused;

    private void SaveCurrentToDefaultSettings() =>
        pDefaultSettings = new SoundSettings
        {
            _Volume = mVolume,
            _Pitch = mSource.Pitch,
            _MinVolume = _RolloffMinVolume,
            _MaxVolume = _RolloffMaxVolume,
            _Loop = pLoop,
            _Priority = _Priority,
            _ReleaseOnStop = _ReleaseOnStop,
            _FollowListener = _FollowListener,
            _EventTarget = _EventTarget,
            _RolloffBegin = _RolloffBegin,
            _RolloffEnd = _RolloffEnd,
            _UseRolloffDistance = _UseRolloffDistance,
        };
}
