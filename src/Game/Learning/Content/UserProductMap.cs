namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>Node of the product map (curriculum tree) with the child's result: the product itself, a map, a lesson or a game.</summary>
public class UserProductMap
{
    public const string KeySubjectName = "Subject";
    public const string KeySubjectIcon = "Subject Icon";
    public const string KeySubjectVO = "Subject VO";
    public const string KeyLessonIcon = "Lesson Icon";
    public const string KeyLessonVo = "Lesson VO";
    public const string KeyGameIcon = "Game Icon";
    public const string KeyGameVO = "Game VO";
    public const string KeyCategoryName = "Category";
    public const string KeyCategoryIcon = "Category Icon";
    public const string KeyCategoryVO = "Category VO";
    public const string KeyCategoryIntroVO = "Category Intro VO";

    public string? Id;
    public string? Name;
    public string? Description;

    /// <summary>Kind of game: its name in the configuration of mini-games.</summary>
    public string? GameName;
    public UserGameDetail? UserGameDetails;

    /// <summary>Child nodes in playing order; null for a game.</summary>
    public List<UserProductMap>? SubGroup;
    public List<Skill>? Skill;
    public string? ActivityType;
    public string? Subject;

    [JsonPropertyName("attributes")]
    public List<Attribute>? Attributes;
    public List<Attribute>? GameAttributes;
    public bool UnLocked;

    /// <summary>Local notes of other classes about the node.</summary>
    [JsonIgnore]
    public readonly Dictionary<string, string> _KeyValuePair = [];

    private static readonly HashSet<string> mMappedStandards = [];

    // Number of calls of Reset, by which late answers are recognized.
    private static int mResets;

    static UserProductMap() =>
        Stage.Resetting += () =>
        {
            Reset();
            mMappedStandards.Clear();
        };

    /// <summary>Root of the product map of the child who is playing; null until it is loaded.</summary>
    public static UserProductMap? pProductMapData { get; private set; }

    public static bool pIsReady => pProductMapData != null;

    /// <summary>Number of completed lessons in all lands.</summary>
    public static int pLessonsDone => pProductMapData?.SubGroup?.Sum(land => land.GetNumSubProductCompleted()) ?? 0;

    /// <summary>True if all lessons of the school year are completed.</summary>
    public static bool pIsYearDone => pProductMapData?.IsCompleted() == true;

    /// <summary>Codes of all curriculum standards in the product map.</summary>
    public static IReadOnlySet<string> pMappedStandards => mMappedStandards;

    /// <summary>Called with the maps (null if there are none) whenever a product map has been fetched.</summary>
    public static Action<List<UserProductMap>?>? OnProductMapLoaded { get; private set; }

    private bool IsDone => UserGameDetails is { Status: Status.Completed };

    /// <summary>
    /// Calls back with the maps, at once if they are loaded. Otherwise, queued reports are sent before the maps are fetched.
    /// </summary>
    public static void Init(Action<List<UserProductMap>?>? onProductMapLoaded)
    {
        OnProductMapLoaded = onProductMapLoaded;
        if (pProductMapData != null)
            onProductMapLoaded?.Invoke(pProductMapData.SubGroup);
        else
        {
            var resets = mResets;
            UnsentReports.Send(() =>
            {
                var asker = ContentService.GetAuthenticationToken();
                ContentService.GetUserProductDetail(
                    null,
                    Reply<UserProductMap>.Then(tree =>
                    {
                        // Whoever has asked may have left for the children's page, where the token is still the same.
                        if (resets == mResets)
                            OnUserProductMapReady(tree, asker);
                    }),
                    null
                );
            });
        }
    }

    public static void Reset()
    {
        mResets++;
        pProductMapData = null;
        OnProductMapLoaded = null;
    }

    /// <param name="asker">Authentication token with which the product map was requested.</param>
    public static void OnUserProductMapReady(UserProductMap? tree, string? asker)
    {
        // Another child is playing now and has made a request of its own.
        if (asker != null && asker != ContentService.GetAuthenticationToken())
            return;
        // The login asks several times. A later answer must not replace lands that the village already shows: the map wouldn't find its own
        // among them, and the way back from its games would lead nowhere.
        if (tree != null && pProductMapData == null)
        {
            pProductMapData = tree;
            tree.Trim();
        }
        // The next child may be in another grade.
        CacheMappedStandards();
        OnProductMapLoaded?.Invoke(pProductMapData?.SubGroup);
    }

    /// <summary>Returns the index of a map; -1 if it isn't in the product map, 0 if that isn't loaded.</summary>
    public static int GetUserProductMapIndex(UserProductMap? map) =>
        pProductMapData == null ? 0 : pProductMapData.SubGroup?.FindIndex(other => ReferenceEquals(other, map)) ?? -1;

    public static bool ContainsStandard(string standard)
    {
        if (mMappedStandards.Count == 0)
            CacheMappedStandards();
        return mMappedStandards.Contains(standard);
    }

    public static void CacheMappedStandards()
    {
        mMappedStandards.Clear();
        foreach (var node in pProductMapData?.All() ?? [])
        foreach (var skill in node.Skill ?? [])
            if (!string.IsNullOrEmpty(skill.Standard))
                mMappedStandards.Add(skill.Standard);
    }

    /// <summary>Finds this node or one below it by its id. Returns null if there is none.</summary>
    public UserProductMap? Find(string? id) =>
        Id == id ? this : SubGroup?.Select(node => node.Find(id)).FirstOrDefault(found => found != null);

    /// <summary>True if the node itself or everything below it is completed.</summary>
    public bool IsCompleted() =>
        IsDone || SubGroup is { Count: > 0 } && SubGroup.TrueForAll(node => node.IsCompleted());

    public int GetNumSubProductCompleted() => SubGroup?.Count(node => node.IsCompleted()) ?? 0;

    /// <summary>Returns the value of an attribute, or an empty string if it is missing.</summary>
    public string GetAttributeValue(string key) =>
        (
            Attributes?.Find(attribute => attribute.Key == key)
            ?? GameAttributes?.Find(attribute => attribute.Key == key)
        )?.Value
        ?? "";

    /// <summary>True if any game before the given one isn't completed yet.</summary>
    public bool IsAhead(string? game) =>
        All().Where(node => node.SubGroup == null).TakeWhile(node => node.Id != game).Any(node => !node.IsDone);

    /// <summary>Removes maps that this version doesn't offer, and closes gaps in the progress.</summary>
    public void Trim()
    {
        if (GameDataConfig.pInstance?.SupportedUserProductMapCount is { } count && SubGroup?.Count > count)
            SubGroup.RemoveRange(count, SubGroup.Count - count);
        UnlockTillLastCompletedSubgroup();
    }

    /// <summary>Marks all games before the last completed one as completed.</summary>
    public void UnlockTillLastCompletedSubgroup()
    {
        var games = All().Where(node => node.SubGroup == null).ToList();
        for (var i = games.FindLastIndex(game => game.IsDone) - 1; i >= 0; i--)
            (games[i].UserGameDetails ??= new UserGameDetail()).Status = Status.Completed;
    }

    /// <summary>Returns this node and all nodes below it, in playing order.</summary>
    public IEnumerable<UserProductMap> All() => (SubGroup ?? []).SelectMany(node => node.All()).Prepend(this);
}
