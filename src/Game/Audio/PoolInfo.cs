namespace DEZidaz;

/// <summary>Pool of audio channels that can be muted with the player's switch for music or for sound effects.</summary>
[SceneRecord]
public class PoolInfo
{
    /// <summary>All pools of the game except that for voice-over.</summary>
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
