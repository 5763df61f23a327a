namespace DEZidaz.Content;

using System.Text.Json.Serialization;

/// <summary>A node of the curriculum with the child's result: the product, a map, a lesson or a game.</summary>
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

    /// <summary>The kind of a game, as the configuration of mini-games knows it.</summary>
    public string? GameName;
    public UserGameDetail? UserGameDetails;

    /// <summary>In order; null for a game.</summary>
    public List<UserProductMap>? SubGroup;
    public List<Skill>? Skill;
    public string? ActivityType;
    public string? Subject;

    [JsonPropertyName("attributes")]
    public List<Attribute>? Attributes;
    public List<Attribute>? GameAttributes;
    public bool UnLocked;

    /// <summary>What others note about the node.</summary>
    [JsonIgnore]
    public readonly Dictionary<string, string> _KeyValuePair = [];

    private static readonly HashSet<string> mMappedStandards = [];

    static UserProductMap() =>
        Stage.Resetting += () =>
        {
            Reset();
            mMappedStandards.Clear();
        };

    /// <summary>The root of the tree of the child that plays; null until it has come.</summary>
    public static UserProductMap? pProductMapData { get; private set; }

    public static bool pIsReady => pProductMapData != null;

    /// <summary>In all lands.</summary>
    public static int pLessonsDone => pProductMapData?.SubGroup?.Sum(land => land.GetNumSubProductCompleted()) ?? 0;

    /// <summary>No lesson of the school year is left.</summary>
    public static bool pIsYearDone => pProductMapData?.IsCompleted() == true;

    /// <summary>All codes of the curriculum standard in the tree.</summary>
    public static IReadOnlySet<string> pMappedStandards => mMappedStandards;

    /// <summary>Gets the maps, or null if there are none, whenever a tree comes.</summary>
    public static Action<List<UserProductMap>?>? OnProductMapLoaded { get; private set; }

    private bool IsDone => UserGameDetails is { Status: Status.Completed };

    /// <summary>Gives the maps, at once if they are there.</summary>
    public static void Init(Action<List<UserProductMap>?>? onProductMapLoaded)
    {
        OnProductMapLoaded = onProductMapLoaded;
        if (pProductMapData != null)
            onProductMapLoaded?.Invoke(pProductMapData.SubGroup);
        else
            UnsentReports.Send(() =>
            {
                var asker = ContentService.GetAuthenticationToken();
                ContentService.GetUserProductDetail(
                    null,
                    Reply<UserProductMap>.Then(tree => OnUserProductMapReady(tree, asker)),
                    null
                );
            });
    }

    public static void Reset()
    {
        pProductMapData = null;
        OnProductMapLoaded = null;
    }

    /// <param name="asker">The token of the child that asked.</param>
    public static void OnUserProductMapReady(UserProductMap? tree, string? asker)
    {
        // Another child plays by now, and asks for itself.
        if (asker != null && asker != ContentService.GetAuthenticationToken())
            return;
        if (tree != null)
        {
            pProductMapData = tree;
            tree.Trim();
        }
        // The next child may be in another year.
        CacheMappedStandards();
        OnProductMapLoaded?.Invoke(pProductMapData?.SubGroup);
    }

    /// <summary>-1 if it is no map of the tree; 0 without a tree.</summary>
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

    /// <summary>This node or one below it.</summary>
    public UserProductMap? Find(string? id) =>
        Id == id ? this : SubGroup?.Select(node => node.Find(id)).FirstOrDefault(found => found != null);

    /// <summary>It is done itself, or everything below it is.</summary>
    public bool IsCompleted() =>
        IsDone || SubGroup is { Count: > 0 } && SubGroup.TrueForAll(node => node.IsCompleted());

    public int GetNumSubProductCompleted() => SubGroup?.Count(node => node.IsCompleted()) ?? 0;

    /// <summary>Empty without such an attribute.</summary>
    public string GetAttributeValue(string key) =>
        (
            Attributes?.Find(attribute => attribute.Key == key)
            ?? GameAttributes?.Find(attribute => attribute.Key == key)
        )?.Value
        ?? "";

    /// <summary>Whether a game before this one isn't done yet.</summary>
    public bool IsAhead(string? game) =>
        All().Where(node => node.SubGroup == null).TakeWhile(node => node.Id != game).Any(node => !node.IsDone);

    /// <summary>Leaves only the maps that the game offers, and closes gaps in what is done.</summary>
    public void Trim()
    {
        if (GameDataConfig.pInstance?.SupportedUserProductMapCount is { } count && SubGroup?.Count > count)
            SubGroup.RemoveRange(count, SubGroup.Count - count);
        UnlockTillLastCompletedSubgroup();
    }

    /// <summary>Whatever comes before the last game that is done counts as done, too.</summary>
    public void UnlockTillLastCompletedSubgroup()
    {
        var games = All().Where(node => node.SubGroup == null).ToList();
        for (var i = games.FindLastIndex(game => game.IsDone) - 1; i >= 0; i--)
            (games[i].UserGameDetails ??= new UserGameDetail()).Status = Status.Completed;
    }

    /// <summary>This node and all below it, in the order in which they are played.</summary>
    public IEnumerable<UserProductMap> All() => (SubGroup ?? []).SelectMany(node => node.All()).Prepend(this);
}
