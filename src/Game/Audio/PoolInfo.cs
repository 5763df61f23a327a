namespace DEZidaz;

/// <summary>A pool of channels that the player's switch for music or sound mutes.</summary>
[SceneRecord]
public class PoolInfo
{
    /// <summary>All that can be heard in the game but the voice.</summary>
    public static readonly PoolInfo[] All =
    [
        .. Of(PoolGroup.MUSIC, SoundChannel.MusicPool, "Activity_Pool", "Ambience_Pool"),
        .. Of(
            PoolGroup.SOUND,
            SoundChannel.DEFAULT_POOL_NAME,
            Effects.Pool,
            "SFX_Pool1",
            "SFX_Pool2",
            "Wm_SFX_Pool1",
            "Wm_SFX_Pool2",
            "SFXR_Pool",
            "BathSFX",
            "Tugboat_Pool",
            "EggFreePaint",
            "EggHatchChannel"
        ),
    ];

    public string _Name = "";
    public PoolGroup _Group;

    private static IEnumerable<PoolInfo> Of(PoolGroup group, params string[] pools) =>
        pools.Select(pool => new PoolInfo { _Name = pool, _Group = group });
}
