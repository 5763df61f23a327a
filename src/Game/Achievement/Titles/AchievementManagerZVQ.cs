namespace DEZidaz;

/// <summary>Also counts lessons that were finished while the server was away.</summary>
public class AchievementManagerZVQ : AchievementManager
{
    private const string MapPrefix = "Map_";

    private static object? mSynced;

    /// <summary>Whether something was missing.</summary>
    public static bool TrySyncMapAchievementProgress()
    {
        if (!pIsReady || UserProductMap.pProductMapData is not { } maps) return false;
        var missing = new List<TaskSetRequestData>();
        foreach (var (index, map) in (maps.SubGroup ?? []).Index())
        {
            var title = FindAchievementTitleInfo(AchievementNameIDMapConfig.pInstance?.GetAchievement(MapPrefix + index) ?? 0);
            if (title == null) ZVDebug.LogWarning("Map Achievement Task ID not found for map" + map.Name);
            if (title?._AchievementTaskInfo is not { _CountRemForNext: > 0 } standing) continue;
            var steps = map.GetNumSubProductCompleted() - standing._Counter;
            if (steps > 0) missing.Add(new TaskSetRequestData(title._ID, steps));
        }
        if (missing.Count > 0) SetAchievement(missing);
        return missing.Count > 0;
    }

    /// <summary>Once for each child.</summary>
    protected override void OnAllReady()
    {
        base.OnAllReady();
        if (!ReferenceEquals(mSynced, pLogin) && TrySyncMapAchievementProgress()) mSynced = pLogin;
    }
}
