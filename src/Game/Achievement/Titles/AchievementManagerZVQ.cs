namespace DEZidaz;

/// <summary>Achievement manager in use; it also counts lessons that were completed while the server was unreachable.</summary>
public class AchievementManagerZVQ : AchievementManager
{
    /// <summary>Event for a watched film, which every school year offers, whatever its lessons are.</summary>
    public const string Video = "Video";

    private const string MapPrefix = "Map_";

    private bool mIsSynced;

    /// <summary>Clears all data. Unused: logging out calls <see cref="AchievementManager.ResetData"/>.</summary>
    public static void ResetDataZVQ() => ResetData();

    /// <summary>Reports completed lessons that the lands' achievements lack. Returns false if there were none.</summary>
    public static bool TrySyncMapAchievementProgress()
    {
        if (!pIsReady || UserProductMap.pProductMapData is not { } maps)
            return false;
        var missing = new List<TaskSetRequestData>();
        foreach (var (index, map) in (maps.SubGroup ?? []).Index())
        {
            var title = FindAchievementTitleInfo(
                AchievementNameIDMapConfig.pInstance?.GetAchievement(MapPrefix + index) ?? 0
            );
            if (title == null)
                ZVDebug.LogWarning("Map Achievement Task ID not found for map" + map.Name);
            if (title?._AchievementTaskInfo is not { _CountRemForNext: > 0 } standing)
                continue;
            var steps = map.GetNumSubProductCompleted() - standing._Counter;
            if (steps > 0)
                missing.Add(new TaskSetRequestData(title._ID, steps));
        }
        if (missing.Count > 0)
            SetAchievement(missing);
        return missing.Count > 0;
    }

    /// <summary>Hides achievements whose games are in no lesson of this school year, unless the child has progress in them.</summary>
    public static void FindVisibleTitles()
    {
        if (
            UserProductMap.pProductMapData?.SubGroup is not { Count: > 0 } maps
            || AchievementNameIDMapConfig.pInstance is not { } names
        )
            return;
        var played = maps.SelectMany(map => map.All()).Select(game => game.GameName).ToHashSet();
        for (var map = 0; map < maps.Count; map++)
            played.Add(MapPrefix + map);
        played.Add(Video);
        var tasks = names
            ._AchievementNameTaskIDList.Where(entry => played.Contains(entry._Name))
            .Select(entry => entry._achievementTaskID)
            .ToList();
        // Bruno's shop is open in every year.
        StoreAchievementConfig.pInstance?.AddAchievementTaskIDToList(tasks);
        foreach (var title in pAchievementInfoList)
            title._Visible = tasks.Contains(title._ID) || title._AchievementTaskInfo is { _Counter: > 0 };
    }

    protected override void Update()
    {
        base.Update();
        // Waits while a game is open, since its lesson is reported only when the child goes on, and while steps are still being sent.
        if (
            mIsSynced
            || OrvaloContentManager.pSelectedGameID != null
            || !UserProductMap.pIsReady
            || !pIsUpToDate
            || !UnsentTasks.pIsEmpty
        )
            return;
        mIsSynced = true;
        TrySyncMapAchievementProgress();
    }

    protected override void OnAllReady()
    {
        base.OnAllReady();
        FindVisibleTitles();
        mIsSynced = false;
    }
}
