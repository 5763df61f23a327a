namespace DEZidaz;

/// <summary>The curriculum with the child's progress: its root, without maps yet.</summary>
public class UserProductMap
{
    static UserProductMap() => Stage.Resetting += Reset;

    public static UserProductMap? pProductMapData { get; private set; }

    public static bool pIsReady => pProductMapData != null;

    public static void Init(Action<List<UserProductMap>?> handler)
    {
        pProductMapData ??= new UserProductMap();
        handler([pProductMapData]);
    }

    public static void Reset() => pProductMapData = null;
}
