/*
 * Keeps a list of items per instance for lookup by ID, beside a static ready flag that Init sets
 * and Reset clears for all instances at once.
 */
namespace DEZidaz;

/// <summary>What the child owns: nothing yet.</summary>
public class CommonInventoryData
{
    private readonly List<UserItemData> mItems = [];

    static CommonInventoryData() => Stage.Resetting += Reset;

    public static bool pIsReady { get; private set; }

    public static void Init() => pIsReady = true;

    public static void Reset() => pIsReady = false;

    public UserItemData? FindItem(int inItemID) => mItems.Find(item => item.ItemID == inItemID);
}
