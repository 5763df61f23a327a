namespace DEZidaz;

using System.Globalization;

/// <summary>What a channel does with its clips, and what it tells about them.</summary>
public partial class SoundChannel
{
    /// <summary>Shorter clips stand for sounds that are fetched when they are played.</summary>
    private const float PlaceholderLength = .01f;
    private const int NoIndex = -1;

    /// <summary>How often an owner that loses the channel may answer with another line before it is no longer asked.</summary>
    private const int MostAnswers = 3;

    private static readonly Dictionary<SoundEventType, string> MessageNames = new()
    {
        [SoundEventType.PLAY] = "OnSnPlay",
        [SoundEventType.PAUSE] = "OnSnPause",
        [SoundEventType.STOP] = "OnSnStop",
        [SoundEventType.END] = "OnSnEnd",
        [SoundEventType.END_QUEUE] = "OnSnEndQueue",
        [SoundEventType.TRIGGER] = "OnSnTrigger",
    };

    private bool mDelayedStart;
    private bool mAppPaused;
    private float mLastTriggerTime = -1;
    private int mLastTrigger = NoIndex;
    private int mCurrentClip = NoIndex;

    private string? mStreamClip;
    private ISoundStream? mStreamInstance;

    // Counts the owners: whoever is told something may take or free the channel meanwhile.
    private int mUses;

    /// <summary>Another one whenever the channel changes hands.</summary>
    public int pUse => mUses;

    public SoundEventType pLastEvent { get; private set; }
    public bool pIsStreaming => mStreamClip != null;
    public bool pIsPlaying => mStreamInstance?.pPlaying ?? mSource.IsPlaying;
    public string? pClipName => pClip.OrNull()?.Name;
    public ISoundStream? pAudioStream => mStreamInstance;

    public SoundClip? pClip
    {
        get => mSource == null ? null : mSource.Clip;
        set
        {
            if (mSource.Clip != value)
                mSource.Clip = value;
            if (value == null)
                return;
            mStreamClip = value.Length < PlaceholderLength ? value.Name : null;
            if (pIsStreaming)
                ZVDebug.LogFastM(LOG_MASK, "++++++++++++++++++++++++++++++++++ Stream clip set to: ", mStreamClip);
        }
    }

    public bool pLoop
    {
        get => mStreamInstance?.pLoop ?? mSource.Loop;
        set
        {
            mSource.Loop = value;
            if (mStreamInstance != null)
                mStreamInstance.pLoop = value;
        }
    }

    public SoundTriggerList? pTriggers
    {
        get => _Triggers;
        set
        {
            _Triggers = value ?? new SoundTriggerList();
            ResetTriggers();
        }
    }

    public SoundClip?[]? pClipQueue
    {
        get => _ClipQueue;
        set
        {
            _ClipQueue = (value ?? [])!;
            mCurrentClip = NoIndex;
        }
    }

    public SoundTriggerList?[]? pTriggerQueue
    {
        get => _TriggerQueue;
        set => _TriggerQueue = (value ?? [])!;
    }

    public void ApplySettings(SoundSettings inSettings)
    {
        mSource.Pitch = inSettings._Pitch;
        _RolloffMinVolume = inSettings._MinVolume;
        _RolloffMaxVolume = inSettings._MaxVolume;
        pLoop = inSettings._Loop;
        _Priority = inSettings._Priority;
        _ReleaseOnStop = inSettings._ReleaseOnStop;
        _FollowListener = inSettings._FollowListener;
        _EventTarget = inSettings._EventTarget;
        _RolloffBegin = inSettings._RolloffBegin;
        _RolloffEnd = inSettings._RolloffEnd;
        _UseRolloffDistance = inSettings._UseRolloffDistance;
        pVolume = inSettings._Volume;
    }

    public void Play(SoundSettings inSettings)
    {
        ApplySettings(inSettings);
        Play();
    }

    /// <summary>Goes on after a pause; a fetched sound starts over.</summary>
    public void Play()
    {
        mDelayedStart = false;
        if (mCurrentClip == NoIndex && _ClipQueue.Length > 0)
            TakeFromQueue(0);
        var clip = pClip;
        if (clip == null)
            Log.Warn($"WARNING: Play called with null clip, channel: {pName}, pool: {_Pool}");
        else if (!StartClip(this))
            return;
        SendEvent(SoundEventType.PLAY, clip, _EventTarget);
    }

    public void Pause()
    {
        if (!pInUse)
            return;
        if (pLastEvent == SoundEventType.PLAY || mDelayedStart)
        {
            mDelayedStart = false;
            if (mStreamInstance != null)
                mStreamInstance.pPaused = true;
            else
                mSource.Pause();
            SendEvent(SoundEventType.PAUSE, pClip, _EventTarget);
        }
        else if (pIsPlaying)
        {
            Log.Error($"ERROR: Invalid channel state, channel: {pName}, playing with last event: {pLastEvent}");
        }
    }

    public void Stop()
    {
        var target = _EventTarget;
        var clip = pClip;
        Silence();
        if (_ReleaseOnStop)
            DoRelease(false);
        SendEvent(SoundEventType.STOP, clip, target);
    }

    /// <summary>Without an event.</summary>
    public void Kill()
    {
        Silence();
        DoRelease(false);
    }

    public void Mute(bool mute) => mSource.Mute = mute;

    /// <summary>Makes the channel ready for a new owner; the old one hears STOP.</summary>
    public bool Acquire()
    {
        TakeOver();
        return true;
    }

    public bool Release()
    {
        DoRelease(true);
        return true;
    }

    /// <summary>One step: starts what waits, tells triggers, and notices the end of a clip.</summary>
    public void Tick()
    {
        if (mDelayedStart)
        {
            if (pClip == null)
                Log.Error("ERROR: Delayed start is set on a channel with no clip, channel: " + pName);
            else
                Play();
            mDelayedStart = false;
            return;
        }
        if (mAppPaused || pLastEvent != SoundEventType.PLAY && !pIsPlaying)
            return;
        var clip = pClip;
        var target = _EventTarget;
        if (pIsPlaying)
        {
            if (clip == null)
                Kill();
            else
                SendTriggerEvents(GetDueTriggers(), clip, target);
            return;
        }
        var triggers = GetDueTriggers();
        if (mCurrentClip == NoIndex)
            End(SoundEventType.END, clip, target, triggers);
        else
            PlayNext(clip, target, triggers);
    }

    /// <summary>Each lifecycle event goes out once in a row, as "OnSnEvent" and under its own name.</summary>
    public void SendEvent(SoundEventType inType, SoundClip? inClip, SceneObject? inEventTarget)
    {
        if (inType == pLastEvent)
            return;
        pLastEvent = inType;
        Tell(inType, inClip, inEventTarget);
    }

    /// <summary>Reads lines of milliseconds and names out of a loaded archive.</summary>
    public void LoadTriggers(string inURL)
    {
        if (ResourceManager.LoadAssetFromBundle(inURL, typeof(TextAsset)) is not TextAsset text)
            return;
        var triggers = new List<SoundTrigger>();
        foreach (var line in text.Text.Split('\n'))
        {
            if (line.Trim().Split(' ') is not [var time, var name])
                continue;
            if (!float.TryParse(time, CultureInfo.InvariantCulture, out var milliseconds))
                return;
            triggers.Add(new SoundTrigger { _Name = name, _Time = milliseconds / 1000 });
        }
        if (triggers.Count > 0)
            pTriggers = new SoundTriggerList([.. triggers]);
    }

    private void Tell(SoundEventType type, SoundClip? clip, SceneObject? target, string? trigger = null)
    {
        var soundEvent = new SoundEvent
        {
            mType = type,
            mPool = _Pool,
            mChannel = pName,
            mTrigger = trigger,
            mClip = clip,
        };
        if (target != null)
            target.Send("OnSnEvent", soundEvent);
        if (target != null)
            target.Send(MessageNames.GetValueOrDefault(type, ""), soundEvent);
    }

    /// <summary>The sound that was to be fetched can't be had: its owner is told, and a queue goes on with the next one.</summary>
    internal void MissClip()
    {
        if (mCurrentClip == NoIndex)
            Stop();
        else
            SendEvent(SoundEventType.PLAY, pClip, _EventTarget);
    }

    /// <summary>False for a sound that must be fetched first: its stream tells the channel, if it has one, when it plays.</summary>
    private bool StartClip(SoundChannel? listener)
    {
        if (mStreamInstance != null)
        {
            ZVDebug.LogFastM(
                LOG_MASK,
                "############################## STOPPING PREVIOUS STREAM INSTANCE FOR NEXT PLAY, POOL: ",
                _Pool
            );
            mStreamInstance.Stop();
            mStreamInstance = null;
        }
        ZVDebug.LogFastM(
            LOG_MASK,
            "############################## ",
            pIsStreaming ? "STREAMING" : "NON-STREAMING",
            " PLAY: ",
            pClipName,
            ", POOL: ",
            _Pool
        );
        if (pIsStreaming)
            mStreamInstance = SoundStream.Create(mSource, listener);
        else
            mSource.Play();
        return !pIsStreaming;
    }

    private void Silence()
    {
        ResetTriggers();
        mDelayedStart = false;
        mStreamInstance?.Stop();
        mSource.Stop();
    }

    /// <summary>The new owner gets the channel, also when the last one answers its loss with another line.</summary>
    private SoundChannel TakeOver()
    {
        var answers = 0;
        while (!Clear((float)Clock.Game, answers < MostAnswers))
            answers++;
        return this;
    }

    private void DoRelease(bool sendEvent) => Clear(Free, sendEvent);

    /// <summary>False if the last owner, told of its loss, has begun another sound here.</summary>
    private bool Clear(float useTime, bool sendEvent)
    {
        mSource.Stop();
        mStreamInstance?.Stop();
        // Also of a channel that goes with its scene.
        var lastEvent = pLastEvent;
        var clip = mSource.Clip;
        var target = _EventTarget;
        mDelayedStart = false;
        mUseTime = useTime;
        _Priority = 0;
        mStreamClip = null;
        mStreamInstance = null;
        mSource.Clip = null;
        ProcessChannelForGlobalVolumeReduction(this, useTime != Free);
        pLastEvent = SoundEventType.NONE;
        _EventTarget = null;
        pTriggers = null;
        pClipQueue = null;
        var use = ++mUses;
        if (sendEvent && (lastEvent is SoundEventType.PLAY or SoundEventType.PAUSE))
            Tell(SoundEventType.STOP, clip, target);
        return use == mUses;
    }

    private void End(SoundEventType type, SoundClip? clip, SceneObject? target, List<string>? triggers)
    {
        if (_ReleaseOnStop)
            DoRelease(false);
        pLastEvent = type;
        SendTriggerEvents(triggers, clip, target);
        Tell(type, clip, target);
    }

    private void PlayNext(SoundClip? ended, SceneObject? target, List<string>? triggers)
    {
        var next = mCurrentClip + 1;
        if (_LoopQueue && next >= _ClipQueue.Length)
            next = 0;
        if (next >= _ClipQueue.Length)
        {
            End(SoundEventType.END_QUEUE, ended, target, triggers);
            return;
        }
        TakeFromQueue(next);
        var clip = pClip;
        var use = mUses;
        if (clip != null)
            StartClip(null);
        SendTriggerEvents(triggers, ended, target);
        Tell(SoundEventType.END, ended, target);
        if (mUses == use && pLastEvent == SoundEventType.PLAY)
            Tell(SoundEventType.PLAY, clip, target);
    }

    private void TakeFromQueue(int index)
    {
        mCurrentClip = index;
        pClip = _ClipQueue[index];
        if (_TriggerQueue.Length > 0)
            pTriggers = index < _TriggerQueue.Length ? _TriggerQueue[index] : null;
    }

    private void ResetTriggers()
    {
        mLastTriggerTime = -1;
        mLastTrigger = NoIndex;
    }

    private List<string>? GetDueTriggers()
    {
        if (_Triggers.pLength == 0)
            return null;
        if (pClip.OrNull() is not { } clip)
        {
            Log.Error("ERROR: Trigger events are not valid with a null clip reference!! channel = " + pName);
            ResetTriggers();
            return null;
        }
        var time = mSource.Time;
        List<string>? due = null;
        // A loop that has wrapped owes the triggers of its end first.
        if (pLoop && time < mLastTriggerTime)
        {
            Scan(clip.Length);
            ResetTriggers();
        }
        Scan(time);
        mLastTriggerTime = time;
        return due;

        void Scan(float until)
        {
            while (mLastTrigger + 1 < _Triggers.pLength && _Triggers[mLastTrigger + 1]._Time < until)
                (due ??= []).Add(_Triggers[++mLastTrigger]._Name);
        }
    }

    private void SendTriggerEvents(List<string>? triggers, SoundClip? clip, SceneObject? target)
    {
        if (triggers == null)
            return;
        foreach (var trigger in triggers)
            Tell(SoundEventType.TRIGGER, clip, target, trigger);
    }
}
