namespace DEZidaz;

/// <summary>The channels on which sounds play.</summary>
public class SoundChannel : Component
{
    public static void KillAll()
    {
        foreach (var source in Stage.FindAll<SoundSource>()) source.Stop();
    }

    public static void AddToTurnOffPools(PoolInfo[] inPoolInfo) { }

    public static void SetGlobalVolumeReduction(string inPool, string inChannel, float inFactor) { }
}
