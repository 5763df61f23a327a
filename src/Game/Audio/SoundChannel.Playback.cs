namespace DEZidaz;

using System.Globalization;

/// <summary>Playback of clips and queues, and the events about it.</summary>
public partial class SoundChannel
{
    /// <summary>Length in seconds below which a clip is a placeholder for a sound that is loaded on demand.</summary>
    private const float PlaceholderLength = .01f;
    private const int NoIndex = -1;

    /// <summary>How often an owner that loses the channel may respond with another sound, before it is no longer notified.</summary>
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

    /// <summary>Where each tune was when it last stopped, in seconds. It goes on from there, even in another place.</summary>
    private static readonly Dictionary<string, float> mPlaces = [];

    private bool mDelayedStart;
    private bool mAppPaused;
    private float mLastTriggerTime = -1;
    private int mLastTrigger = NoIndex;
    private int mCurrentClip = NoIndex;

    private string? mStreamClip;
    private ISoundStream? mStreamInstance;

    // Counts the changes of owner: event handlers may take or release the channel.
    private int mUses;

    /// <summary>Number of the current use, which changes with every new owner.</summary>
    public int pUse => mUses;

    public SoundEventType pLastEvent { get; private set; }
    public bool pIsStreaming => mStreamClip != null;
    public bool pIsPlaying => mStreamInstance?.pPlaying ?? mSource.IsPlaying;
    private bool pIsTune => _Pool == MusicPool && pLoop;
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

    /// <summary>Plays the clip, or resumes it after a pause. A sound that is loaded on demand restarts from the beginning.</summary>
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

    /// <summary>Stops the sound and releases the channel without an event.</summary>
    public void Kill()
    {
        Silence();
        DoRelease(false);
    }

    public void Mute(bool mute) => mSource.Mute = mute;

    /// <summary>Takes the channel for a new owner. The previous one receives a STOP event.</summary>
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

    /// <summary>Runs once per tick: handles delayed starts, triggers and the end of clips.</summary>
    public void Tick()
    {
        if (_Pool == Speech.Pool && !(mSource.IsPlaying && mSource.Time == 0))
            SpeechRests.EndSign();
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
        if (_Pool == Speech.Pool)
            SpeechRests.End(clip);
        var triggers = GetDueTriggers();
        if (mCurrentClip == NoIndex)
            End(SoundEventType.END, clip, target, triggers);
        else
            PlayNext(clip, target, triggers);
    }

    /// <summary>Sends a lifecycle event, unless it repeats the last one, as "OnSnEvent" and under its own name.</summary>
    public void SendEvent(SoundEventType inType, SoundClip? inClip, SceneObject? inEventTarget)
    {
        if (inType == pLastEvent)
            return;
        pLastEvent = inType;
        Tell(inType, inClip, inEventTarget);
    }

    /// <summary>Reads triggers, written as lines of milliseconds and names, from an archive that is already loaded.</summary>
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

    /// <summary>Called if a sound can't be loaded. Notifies its owner, and lets a queue continue with the next clip.</summary>
    internal void MissClip()
    {
        if (mCurrentClip == NoIndex)
            Stop();
        else
            SendEvent(SoundEventType.PLAY, pClip, _EventTarget);
    }

    /// <summary>Starts the clip. False if it must be loaded first; the listener, if any, is notified when it plays.</summary>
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
            mSource.PlayFrom(FindStart());
        return !pIsStreaming;
    }

    /// <summary>Returns where the clip starts: a tune goes on where it was, and the voice rests between sentences (below 0).</summary>
    private float FindStart() =>
        pClip.OrNull() is not { } clip ? 0
        : pIsTune ? mPlaces.GetValueOrDefault(clip.Name)
        : _Pool == Speech.Pool ? -SpeechRests.Before(clip)
        : 0;

    private void KeepPlace()
    {
        if (pIsTune && mSource.IsPlaying && pClipName is { } name)
            mPlaces[name] = mSource.Time;
    }

    private void Silence()
    {
        KeepPlace();
        ResetTriggers();
        mDelayedStart = false;
        mStreamInstance?.Stop();
        mSource.Stop();
    }

    /// <summary>Gives the channel to a new owner, even if the previous one responds to its loss by playing another sound.</summary>
    private SoundChannel TakeOver()
    {
        var answers = 0;
        while (!Clear((float)Clock.Game, answers < MostAnswers))
            answers++;
        return this;
    }

    private void DoRelease(bool sendEvent) => Clear(Free, sendEvent);

    /// <summary>Resets the channel. False if its previous owner responded to the loss by playing another sound here.</summary>
    private bool Clear(float useTime, bool sendEvent)
    {
        KeepPlace();
        mSource.Stop();
        mStreamInstance?.Stop();
        // Read from the source itself, since pClip is already null if the channel is destroyed along with its scene.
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
        // If a loop has wrapped around, the triggers at its end are due first.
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
