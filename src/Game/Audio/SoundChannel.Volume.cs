namespace DEZidaz;

/// <summary>Volume of a channel, including ducking while somebody speaks, and the player's switches for music and effects.</summary>
public partial class SoundChannel
{
    /// <summary>Key of the setting with the family that played last: if they muted the game, the next start is silent at once.</summary>
    private const string LastFamily = "TOP_family";

    private static readonly List<PoolInfo> mTurnedOffPools = [.. PoolInfo.All];
    private static float mGlobalVolume = 1;
    private static SoundChannel? mGlobalReductionInstance;
    private static SoundListener? mListener;

    // Prefixes of the settings, which are stored separately for each parent's account.
    private static readonly (string Key, PoolGroup Group) Music = ("TOPM_", PoolGroup.MUSIC);
    private static readonly (string Key, PoolGroup Group) Effects = ("TOPS_", PoolGroup.SOUND);

    private float mVolume = 1;

    public static string pGlobalReductionPool { get; private set; } = "";
    public static string pGlobalReductionChannel { get; private set; } = "";
    public static float pGlobalVolumeReduction { get; private set; }
    public static IReadOnlyList<PoolInfo> pTurnedOffPools => mTurnedOffPools;
    public static SoundListener? pListener
    {
        get => mListener;
        set => mListener = value;
    }

    public static float pGlobalVolume
    {
        get => mGlobalVolume;
        set
        {
            mGlobalVolume = value;
            SyncListenerWithGlobalVolume();
        }
    }

    /// <summary>Callback that returns the family whose switches apply, or null while nobody is logged in.</summary>
    public static Func<string?> pFamily { get; set; } = () => null;

    /// <summary>True if the parent has switched the music off. Before the login, the family that played last counts.</summary>
    public static bool pTurnOffMusicGroup
    {
        get => IsOff(Music);
        set => Switch(Music, value);
    }

    public static bool pTurnOffSoundGroup
    {
        get => IsOff(Effects);
        set => Switch(Effects, value);
    }

    public float pVolume
    {
        get => mVolume;
        set
        {
            mVolume = value;
            SyncVolume();
        }
    }

    public float pRolloffBegin
    {
        get => _RolloffBegin;
        set => _RolloffBegin = value;
    }
    public float pRolloffEnd
    {
        get => _RolloffEnd;
        set => _RolloffEnd = value;
    }
    public bool pUseRolloffDistance
    {
        get => _UseRolloffDistance;
        set => _UseRolloffDistance = value;
    }

    /// <summary>Sets up ducking: while this channel is in use, the volume of all others is reduced by a fraction.</summary>
    public static void SetGlobalVolumeReduction(string pool, string channel, float reduction)
    {
        pGlobalReductionPool = pool;
        pGlobalReductionChannel = channel;
        pGlobalVolumeReduction = reduction;
        SyncListenerWithGlobalVolume();
    }

    public static void ClearGlobalVolumeReduction() => SetGlobalVolumeReduction("", "", 0);

    public static void SyncListenerWithGlobalVolume()
    {
        var speaker =
            pGlobalReductionChannel.Length == 0 ? null : FindChannel(pGlobalReductionPool, pGlobalReductionChannel);
        mGlobalReductionInstance = speaker.OrNull() is { pInUse: true } ? speaker : null;
        ForAll(pool => pool.ForEach(channel => channel.SyncVolume(), usedOnly: true));
    }

    public static void TurnOffPools(bool off, PoolGroup poolGroup)
    {
        if (mTurnedOffPools.Count == 0)
            ZVDebug.Log("############################## NO POOLS TO TURN OFF ", LOG_MASK);
        foreach (var info in mTurnedOffPools)
            if (info._Group == poolGroup)
                MutePool(info._Name, off);
    }

    /// <summary>Replaces the list of pools that are muted by the switches for music and sound effects.</summary>
    public static void AddToTurnOffPools(PoolInfo[] inPoolInfo)
    {
        mTurnedOffPools.Clear();
        if (inPoolInfo.Length == 0)
            return;
        foreach (var info in inPoolInfo)
            if (info._Name.Length > 0)
                mTurnedOffPools.Add(info, false);
        TurnOffPools(pTurnOffMusicGroup, PoolGroup.MUSIC);
        TurnOffPools(pTurnOffSoundGroup, PoolGroup.SOUND);
    }

    protected override void LateUpdate()
    {
        if (!_FollowListener && !_UseRolloffDistance)
            return;
        if (mListener == null || !mListener.IsActive)
            mListener = Stage.FindAll<SoundListener>().Find(listener => listener.Enabled);
        if (mListener == null)
            return;
        var ear = mListener.Transform.Position;
        if (_FollowListener)
            Transform.Position = ear;
        if (!_UseRolloffDistance)
            return;
        var distance = Vector3.Distance(Transform.Position, ear);
        pVolume =
            distance <= _RolloffBegin ? _RolloffMaxVolume
            : distance >= _RolloffEnd ? _RolloffMinVolume
            : _RolloffMaxVolume
                + (_RolloffMinVolume - _RolloffMaxVolume) * (distance - _RolloffBegin) / (_RolloffEnd - _RolloffBegin);
    }

    private static void ProcessChannelForGlobalVolumeReduction(SoundChannel channel, bool acquire)
    {
        if (
            pGlobalReductionChannel.Length > 0
            && channel.pName == pGlobalReductionChannel
            && PoolOrDefault(channel._Pool) == PoolOrDefault(pGlobalReductionPool)
        )
        {
            mGlobalReductionInstance = acquire ? channel : null;
            ForAll(pool => pool.ForEach(other => other.SyncVolume(), usedOnly: true));
        }
        channel.SyncVolume();
    }

    private static string PoolOrDefault(string pool) => pool.Length == 0 ? pDefaultPool ?? DEFAULT_POOL_NAME : pool;

    private static bool IsTurnedOff(string pool) =>
        mTurnedOffPools.Find(info => info._Name == pool) is { } listed
        && (listed._Group == PoolGroup.MUSIC ? pTurnOffMusicGroup : pTurnOffSoundGroup);

    private static bool IsOff((string Key, PoolGroup Group) group)
    {
        var family = pFamily() ?? StoredSettings.GetText(LastFamily);
        if (family != StoredSettings.GetText(LastFamily))
            StoredSettings.Set(LastFamily, family);
        return StoredSettings.GetInt(group.Key + family, 1) == 0;
    }

    private static void Switch((string Key, PoolGroup Group) group, bool off)
    {
        if (pFamily() is { } family)
            StoredSettings.Set(group.Key + family, off ? 0 : 1);
        TurnOffPools(off, group.Group);
    }

    private static void ResetVolume()
    {
        mTurnedOffPools.Clear();
        mTurnedOffPools.AddRange(PoolInfo.All);
        mGlobalVolume = 1;
        mGlobalReductionInstance = null;
        mListener = null;
        pGlobalReductionPool = "";
        pGlobalReductionChannel = "";
        pGlobalVolumeReduction = 0;
    }

    private void DrawRolloff()
    {
        if (_RolloffBegin != 0)
            DebugLines.AddSphere(Transform.Position, _RolloffBegin, Color.Green);
        if (_RolloffEnd != 0 && float.IsFinite(_RolloffEnd) && _RolloffEnd > _RolloffBegin)
            DebugLines.AddSphere(Transform.Position, _RolloffEnd, Color.Red);
    }

    private void SyncVolume()
    {
        var part =
            mGlobalReductionInstance == null || ReferenceEquals(mGlobalReductionInstance, this)
                ? 1
                : 1 - pGlobalVolumeReduction;
        mSource.Volume = mVolume * mGlobalVolume * part;
    }
}
