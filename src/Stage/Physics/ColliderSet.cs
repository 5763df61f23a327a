namespace Zidaz;

/// <summary>All active colliders as they stand now; put together again when something has changed since the last question.</summary>
internal static class ColliderSet
{
    /// <summary>Things are hidden at places like (0, -10000, 0), and beyond this nothing is found.</summary>
    private const float Edge = 100_000;

    private static int mChanges;
    private static (int Tree, int Moves, int Changes) mSeen = (-1, -1, -1);
    private static BoxTree mTree = new([]);
    private static Collider[] mSolids = [];
    private static FlatCollider[] mFlats = [];

    static ColliderSet() => Stage.Resetting += Change;

    public static Collider[] Solids
    {
        get
        {
            Update();
            return mSolids;
        }
    }

    public static FlatCollider[] Flats
    {
        get
        {
            Update();
            return mFlats;
        }
    }

    public static BoxTree Tree
    {
        get
        {
            Update();
            return mTree;
        }
    }

    public static bool HasChanged => mSeen != Now;

    private static (int Tree, int Moves, int Changes) Now => (Stage.TreeVersion, Transform.Moves, mChanges);

    public static void Change() => mChanges++;

    private static void Update()
    {
        if (!HasChanged) return;
        mSeen = Now;
        mSolids = [.. SceneIndex.OfKind(typeof(Collider)).OfType<Collider>().Where(collider => collider.IsActive && IsNear(collider.WorldBox)).Order(Comparer<Collider>.Create(SceneIndex.Compare))];
        mFlats = [.. SceneIndex.OfKind(typeof(FlatCollider)).OfType<FlatCollider>().Where(collider => collider.IsActive && IsNear(collider.WorldBox))];
        mTree = new BoxTree(Array.ConvertAll(mSolids, collider => collider.WorldBox));
        // Asking for places works them out, which counts as no change.
        mSeen = Now;
    }

    private static bool IsNear(Bounds box) => Vector3.Abs(box.Center) is var c && c.X < Edge && c.Y < Edge && c.Z < Edge;
}
