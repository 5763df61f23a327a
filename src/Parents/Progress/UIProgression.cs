/*
 * Sorts the nodes of a child's progress into lists by an attribute of the games, and ties a screen
 * to the manager's event for loaded progress. Subclasses override OnUserProductMapLoaded, call
 * Forget before they read a new tree, feed it game by game to the mapping methods and set
 * mInitialized when they are done. The lists keep the order in which their keys first came up,
 * which is the order that a screen shows them in if it goes through the keys.
 */
namespace DEZidaz.ParentCenter;

/// <summary>Base class of the screens that show a child's progress. Groups the games by subject and by category.</summary>
public class UIProgression : UI
{
    protected readonly OrderedDictionary<string, List<UserProductMap>> mSubjectLevelData = [];
    protected readonly OrderedDictionary<string, List<UserProductMap>> mActivityLevelData = [];
    protected readonly OrderedDictionary<string, List<UserProductMap>> mSubjectLessonMapping = [];

    /// <summary>True once data has arrived.</summary>
    protected bool mInitialized;

    /// <summary>Returns a random color for an entry that has none of its own.</summary>
    public static Color GetRandomColor() => new(Chance.Value, Chance.Value, Chance.Value);

    public virtual void CreateReport() => pVisible = true;

    public virtual void OnUserProductMapLoaded(UserProductMap? tree) { }

    public void CreateSubjectsMapping(UserProductMap game) =>
        Add(mSubjectLevelData, game.GetAttributeValue(UserProductMap.KeySubjectName), game);

    /// <summary>
    /// The subject comes from the game but the lesson is stored, so a lesson whose games have two
    /// subjects is listed under both.
    /// </summary>
    public void CreateSubjectLessonMapping(UserProductMap game, UserProductMap lesson) =>
        Add(mSubjectLessonMapping, game.GetAttributeValue(UserProductMap.KeySubjectName), lesson);

    public void CreateActivityTypeMapping(UserProductMap game) =>
        Add(mActivityLevelData, game.GetAttributeValue(UserProductMap.KeyCategoryName), game);

    protected override void OnCreate()
    {
        base.OnCreate();
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded += OnUserProductMapLoaded;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Undoes OnCreate, so that the manager doesn't call a screen that is gone. The manager
        // itself may have been destroyed first.
        if (ParentCenterManager.pInstance is { } manager)
            manager.OnUserProductMapLoaded -= OnUserProductMapLoaded;
    }

    protected void Forget()
    {
        mSubjectLevelData.Clear();
        mActivityLevelData.Clear();
        mSubjectLessonMapping.Clear();
        mInitialized = false;
    }

    private static void Add(OrderedDictionary<string, List<UserProductMap>> lists, string key, UserProductMap node)
    {
        if (!lists.TryGetValue(key, out var list))
            lists[key] = list = [];
        // A lesson with three games of one subject is passed in three times, but must be listed
        // once.
        if (!list.Contains(node))
            list.Add(node);
    }
}
