namespace DEZidaz;

/// <summary>Plays a voice-over when the child has been idle for a while.</summary>
public class IdleManager : ZVBehaviour
{
    public SoundClip[] _VOs;
    public bool _ShuffleVO = true;
    public string _Pool = Speech.Pool;
    public int _Priority;

    /// <summary>
    /// Idle time before the first voice-over, in seconds. Each one that goes unheeded makes the next wait longer by the same time.
    /// </summary>
    public float _Interval = 30;

    /// <summary>True if any input restarts the idle time.</summary>
    public bool _ResetOnKeyInput = true;

    /// <summary>Probability that a voice-over plays when it is due, in per cent.</summary>
    public int _PlayProbabilty = 100;

    /// <summary>Object that is notified when a voice-over starts and ends; by default the component's own.</summary>
    public SceneObject? _MessageObject;

    private float mTimer = 30;
    private bool mStopped = true;
    private int mNextPlayIdx;
    private string mDoNotPlay = "";
    private SoundClip? mClip;

    /// <summary>Number of voice-overs since the last input.</summary>
    protected int mUnheeded;

    /// <summary>Idle time before the next voice-over, in seconds.</summary>
    protected virtual float pPatience => _Interval * (mUnheeded + 1);

    public void StartIdles()
    {
        mStopped = false;
        ResetIdles();
    }

    public void ResetIdles()
    {
        mUnheeded = 0;
        WaitAnew();
    }

    public void StopIdles() => mStopped = true;

    public void SetIdleVOs(SoundClip[] inClips) => _VOs = inClips;

    public virtual void ShuffleIdles() => Utilities.Shuffle(_VOs);

    /// <summary>Plays the next voice-over at once, but not the one that was just heard.</summary>
    public virtual void OnHelpPressed(string inClipName)
    {
        mDoNotPlay = inClipName;
        OnIdlePlay();
        ResetIdles();
    }

    public virtual void OnIdlePlay()
    {
        if (_VOs.Length == 0)
            return;
        if (mNextPlayIdx >= _VOs.Length)
            mNextPlayIdx = 0;
        if (mDoNotPlay.Length > 0 && _VOs[mNextPlayIdx].Name == mDoNotPlay)
        {
            mDoNotPlay = "";
            mNextPlayIdx = (mNextPlayIdx + 1) % _VOs.Length;
        }
        if (_PlayProbabilty >= Chance.Range(1, 100))
        {
            mClip = _VOs[mNextPlayIdx];
            mNextPlayIdx = (mNextPlayIdx + 1) % _VOs.Length;
            SoundChannel.Play(mClip, _Pool, _Priority, false, Owner);
        }
        WaitLonger();
    }

    public void OnSnEvent(SoundEvent inEvent)
    {
        if (mClip == null || !SoundChannel.ClipCompare(inEvent.mClip, mClip))
            return;
        var receiver = _MessageObject == null ? Owner : _MessageObject;
        if (inEvent.mType is SoundEventType.STOP or SoundEventType.END)
            receiver.Send("OnCoIdleStop", inEvent);
        else if (inEvent.mType == SoundEventType.PLAY)
            receiver.Send("OnCoIdlePlay", inEvent);
    }

    /// <summary>Called after each voice-over: makes the next wait longer.</summary>
    protected void WaitLonger()
    {
        mUnheeded++;
        WaitAnew();
    }

    /// <summary>Restarts the wait for the next voice-over.</summary>
    protected void WaitAnew() => mTimer = pPatience;

    protected override void Start()
    {
        if (_ShuffleVO && _VOs.Length > 1)
            ShuffleIdles();
    }

    protected override void Update()
    {
        if (mStopped || _VOs.Length == 0 || ResourceManager.pLevelLoading)
            return;
        if (_ResetOnKeyInput && Inputs.AnyBusy)
            ResetIdles();
        else if ((mTimer -= Clock.Delta) <= 0)
            OnIdlePlay();
    }
}
