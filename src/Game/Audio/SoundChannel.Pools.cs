namespace DEZidaz;

/// <summary>Channel pools, and the allocation of channels.</summary>
public partial class SoundChannel
{
    public const string DEFAULT_POOL_NAME = "DEFAULT_POOL";

    /// <summary>The pool for background music. <see cref="Effects"/> and <see cref="Speech"/> have their own.</summary>
    public const string MusicPool = "Music_Pool";
    public const uint LOG_MASK = 4;

    private static readonly List<Pool> mChannelPools = [];
    private static Pool? mDefaultPool;
    private static bool mInitialized;
    private static SceneObject? mChannelUnderConstruction;

    static SoundChannel() =>
        Stage.Resetting += () =>
        {
            mChannelPools.Clear();
            mDefaultPool = null;
            mInitialized = false;
            mChannelUnderConstruction = null;
            mPlaces.Clear();
            ResetVolume();
        };

    public static List<Pool> pChannelPools => mChannelPools;

    public static string? pDefaultPool
    {
        get => mDefaultPool?.pName;
        set => mDefaultPool = mChannelPools.Find(pool => pool.pName == value);
    }

    public static bool Initialize()
    {
        if (mInitialized)
            return true;
        mInitialized = true;
        mChannelPools.Add(mDefaultPool = new Pool(DEFAULT_POOL_NAME));
        ZVDebug.Log("SnSoundInitialize - Sound system initialized.", LOG_MASK);
        SyncListenerWithGlobalVolume();
        return true;
    }

    public static bool AddChannel(SoundChannel channel)
    {
        Initialize();
        var pool = FindPool(channel._Pool);
        if (pool == null)
            mChannelPools.Add(pool = new Pool(channel._Pool));
        if (channel._Pool.Length == 0)
            channel._Pool = pool.pName;
        return pool.AddChannel(channel);
    }

    /// <summary>Creates a channel on a new object.</summary>
    public static SoundChannel? AddChannel(SoundSettings settings)
    {
        mChannelUnderConstruction = new SceneObject(settings._Channel);
        var channel = mChannelUnderConstruction.Add<SoundChannel>();
        channel._Pool = settings._Pool;
        channel.ApplySettings(settings);
        mChannelUnderConstruction = null;
        return AddChannel(channel) ? channel : null;
    }

    /// <summary>Creates a channel for each of the settings. Always returns false.</summary>
    public static bool AddChannels(SoundSettings[] settings)
    {
        foreach (var one in settings)
            AddChannel(one);
        return false;
    }

    public static SoundChannel? FindChannel(string? poolName, string channelName) =>
        FindPool(poolName)?.FindChannel(channelName);

    public static SoundChannel? FindChannel(string channelName) => FindChannel(null, channelName);

    public static bool IsValid(SoundChannel? channel)
    {
        if (channel == null)
            return false;
        if (channel.mSource != null)
            return true;
        Log.Error("The sound source is missing on " + channel.pName);
        return false;
    }

    /// <summary>True if the names match, ignoring case and extension, or if both clips are missing.</summary>
    public static bool ClipCompare(SoundClip? clip1, SoundClip? clip2)
    {
        if (clip1 == null || clip2 == null)
            return clip1 == null && clip2 == null;
        return ReferenceEquals(clip1, clip2)
            || Utilities.RemoveFileExtension(clip1.Name) == Utilities.RemoveFileExtension(clip2.Name);
    }

    public static SoundChannel? AcquireChannel(int priority = 0) => AcquireChannel(null, priority, false);

    public static SoundChannel? AcquireChannel(string? poolName, bool force) => AcquireChannel(poolName, 0, force);

    public static SoundChannel? AcquireChannel(string? poolName, int priority, bool force) =>
        FindPool(poolName)?.AcquireChannel(priority, force);

    public static SoundChannel? AcquireChannel(string? poolName, string? channel, bool force) =>
        AcquireChannel(poolName, channel, 0, force);

    /// <summary>Acquires a channel by name. If it is in use, that takes both force and a higher priority.</summary>
    public static SoundChannel? AcquireChannel(string? poolName, string? channelName, int priority, bool force)
    {
        if (string.IsNullOrEmpty(channelName))
            return AcquireChannel(poolName, priority, force);
        var channel = FindChannel(poolName, channelName);
        if (channel == null || channel.pInUse && !(force && channel._Priority < priority))
            return null;
        return channel.TakeOver();
    }

    public static void PlayPool(string? inPool) => FindPool(inPool)?.Play();

    public static void PausePool(string? inPool) => FindPool(inPool)?.Pause();

    public static void StopPool(string? poolName) => FindPool(poolName)?.Stop();

    public static void KillPool(string? poolName) => FindPool(poolName)?.Kill();

    public static void MutePool(string? poolName, bool mute) => FindPool(poolName)?.Mute(mute);

    public static void SetVolumeForPool(float volume, string? poolName) => FindPool(poolName)?.SetVolume(volume);

    public static void SetPosition(string? poolName, Vector3 position) => FindPool(poolName)?.SetPosition(position);

    public static void ReleaseChannels(string? poolName = null) => FindPool(poolName)?.ReleaseChannels();

    public static void PlayAll() => ForAll(pool => pool.Play());

    public static void PauseAll() => ForAll(pool => pool.Pause());

    public static void StopAll() => ForAll(pool => pool.Stop());

    /// <summary>Stops all sounds without events. Each level change starts with this.</summary>
    public static void KillAll() => ForAll(pool => pool.Kill());

    public static void MuteAll(bool mute) => ForAll(pool => pool.Mute(mute));

    public static void SetVolumeForAll(float volume) => ForAll(pool => pool.SetVolume(volume));

    public static void ReleaseAllChannels() => ForAll(pool => pool.ReleaseChannels());

    private static Pool? FindPool(string? name) =>
        string.IsNullOrEmpty(name) ? mDefaultPool : mChannelPools.Find(pool => pool.pName == name);

    private static void ForAll(Action<Pool> action)
    {
        foreach (var pool in mChannelPools.ToArray())
            action(pool);
    }

    /// <summary>Pool of audio channels that serve the same purpose.</summary>
    public class Pool(string name)
    {
        public string pName { get; set; } = name;

        /// <summary>Channels in the order of their registration.</summary>
        public List<SoundChannel> pChannels { get; set; } = [];

        public bool AddChannel(SoundChannel channel)
        {
            if (!pChannels.Contains(channel))
                pChannels.Add(channel);
            if (IsTurnedOff(pName))
                Mute(true);
            ZVDebug.Log($"Channel added - channel: {channel.pName}, pool: {channel._Pool}", LOG_MASK);
            return true;
        }

        /// <summary>Returns a free channel. Otherwise takes the oldest of the lowest priority, by force or a higher priority.</summary>
        public SoundChannel? AcquireChannel(int priority, bool force)
        {
            SoundChannel? candidate = null;
            foreach (var channel in Living())
            {
                if (!channel.pInUse)
                {
                    candidate = channel;
                    break;
                }
                if (
                    candidate == null
                    || channel._Priority < candidate._Priority
                    || channel._Priority == candidate._Priority && channel.mUseTime < candidate.mUseTime
                )
                    candidate = channel;
            }
            if (candidate == null || candidate.pInUse && candidate._Priority >= priority && !force)
                return null;
            candidate.TakeOver()._Priority = priority;
            return candidate;
        }

        public SoundChannel? FindChannel(string name) =>
            pChannels.Find(channel => channel != null && channel.pName == name);

        public void Play() => ForEach(channel => channel.Play(), usedOnly: true);

        public void ReleaseChannels() => ForEach(channel => channel.Release(), usedOnly: true);

        public void Pause() => ForEach(channel => channel.Pause());

        public void Stop() => ForEach(channel => channel.Stop());

        public void Kill() => ForEach(channel => channel.Kill());

        public void Mute(bool mute) => ForEach(channel => channel.Mute(mute));

        public void SetVolume(float volume) => ForEach(channel => channel.pVolume = volume);

        public void SetPosition(Vector3 position) => ForEach(channel => channel.Transform.Position = position);

        internal void ForEach(Action<SoundChannel> action, bool usedOnly = false)
        {
            foreach (var channel in Living())
                if (!usedOnly || channel.pInUse)
                    action(channel);
        }

        private SoundChannel[] Living() => [.. pChannels.Where(channel => channel != null && channel.mSource != null)];
    }
}
