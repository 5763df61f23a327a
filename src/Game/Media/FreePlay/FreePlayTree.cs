namespace DEZidaz.FreePlay;

/// <summary>Tree of the curriculum's games, arranged for children: category, game, subject, lesson.</summary>
public class FreePlayTree
{
    public const string LessonNameKey = "LessonName";

    private const string Unknown = "Unknown";

    private static FreePlayTree? mFreePlayItemLoader;

    private readonly List<string> mIgnoreCategoryList = ["Avatar Creator"];
    private UserProductMap? mUserProductMap;
    private Action<FPTNode>? mOnFreePlayDataLoaded;

    static FreePlayTree() => Stage.Resetting += () => mFreePlayItemLoader = null;

    public static FreePlayTree pInstance => mFreePlayItemLoader ??= new FreePlayTree();

    public FPTNode? pRoot { get; set; }

    /// <summary>Builds the tree. The callback receives its root, immediately if the curriculum has been loaded.</summary>
    public void Init(Action<FPTNode> callback, bool forced)
    {
        mOnFreePlayDataLoaded = callback;
        if (!forced && UserProductMap.pProductMapData is { } loaded)
            TraverseUserProductMap(loaded);
        else
            ContentService.GetUserProductDetail(null, Reply<UserProductMap>.Then(OnUserProductMapLoaded), null);
    }

    public void OnUserProductMapLoaded(UserProductMap? tree)
    {
        if (tree != null)
            TraverseUserProductMap(tree);
    }

    /// <summary>Returns all nodes a number of levels below a node, or below the root if it is null.</summary>
    public static List<FPTNode> GetNodes(int distance, FPTNode? from)
    {
        List<FPTNode> nodes = (from ?? pInstance.pRoot) is { } start ? [start] : [];
        for (; distance > 0; distance--)
            nodes = [.. nodes.SelectMany(node => node._Children)];
        return nodes;
    }

    /// <summary>Returns the number of levels below a node, along its first children.</summary>
    public static int GetDepth(UserProductMap node) => node.SubGroup is [var first, ..] ? 1 + GetDepth(first) : 0;

    public static bool IsParentOfLeafNode(UserProductMap node) => GetDepth(node) == 1;

    public static string GetCategory(UserProductMap node) =>
        Named(node.GetAttributeValue(UserProductMap.KeyCategoryName));

    public static string GetSubject(UserProductMap node) =>
        Named(node.GetAttributeValue(UserProductMap.KeySubjectName));

    public void TraverseUserProductMap(UserProductMap curriculum)
    {
        if (pRoot == null || !ReferenceEquals(mUserProductMap, curriculum))
        {
            pRoot = new FPTNode();
            mUserProductMap = curriculum;
            var queue = new Queue<UserProductMap>([curriculum]);
            while (queue.TryDequeue(out var node))
            {
                if (node.SubGroup is not { Count: > 0 } children)
                {
                    AddGame(pRoot, node);
                    continue;
                }
                foreach (var child in children)
                {
                    if (IsParentOfLeafNode(node))
                        NoteLesson(node, child);
                    queue.Enqueue(child);
                }
            }
        }
        mOnFreePlayDataLoaded?.Invoke(pRoot);
    }

    private static string Named(string text) => text.Length > 0 ? text : Unknown;

    /// <summary>Notes what a game is called: as its lesson, or by a name of its own if it practices something else.</summary>
    private static void NoteLesson(UserProductMap lesson, UserProductMap game)
    {
        var name = game.GetAttributeValue(LessonNameKey);
        var named = name.Length > 0 ? game : lesson;
        game._KeyValuePair[LessonNameKey] = name.Length > 0 ? name : lesson.Name ?? "";
        foreach (var key in new[] { UserProductMap.KeyLessonIcon, UserProductMap.KeyLessonVo })
            game._KeyValuePair[key] = named.GetAttributeValue(key);
    }

    private void AddGame(FPTNode root, UserProductMap game)
    {
        var category = GetCategory(game);
        if (string.IsNullOrEmpty(game.GameName) || mIgnoreCategoryList.Contains(category))
            return;
        var ofGame = root.Child(category, game).Child(category + game.GameName, game);
        var ofSubject = ofGame.Child(ofGame.pID + GetSubject(game), game);
        var lesson = new FPTNode();
        lesson.SetValues(game.Name ?? "", game);
        ofSubject._Children.Add(lesson);
    }
}
