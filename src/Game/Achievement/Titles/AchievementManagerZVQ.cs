namespace DEZidaz;

/// <summary>Also counts lessons that were finished while the server was away.</summary>
public class AchievementManagerZVQ : AchievementManager
{
    /// <summary>Films can be watched whatever the lessons are.</summary>
    public const string Video = "Video";

    private const string MapPrefix = "Map_";

    private bool mIsSynced;

    /// <summary>The child leaves; the next one's lessons are counted anew.</summary>
    public static void ResetDataZVQ() => ResetData();

    /// <summary>Whether something was missing.</summary>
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

    /// <summary>Titles whose games are in no lesson of this school year are left out.</summary>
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
        // A lesson whose last game is still open is told of when the child goes on, and steps on their way are in the next answers.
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
