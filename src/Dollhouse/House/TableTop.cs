namespace DEZidaz;

using DEZidaz.Room;

/// <summary>
/// Small items on tables and shelves, which move along with that furniture. In the item data, "Small" marks them, and "Tops" lists the
/// places on a piece of furniture.
/// </summary>
public static class TableTop
{
    private const float Near = .05f;

    /// <summary>Returns the furniture on which an item stands, or null if it stands on the floor.</summary>
    public static RoomObject? Below(RoomObject thing) =>
        IsSmall(thing.pUserItemData?.Item) ? ThingsRound(thing).Find(table => IsOn(thing, table)) : null;

    public static List<RoomObject> ThingsOn(RoomObject table) =>
        ThingsRound(table).FindAll(thing => IsSmall(thing.pUserItemData?.Item) && IsOn(thing, table));

    /// <summary>Returns the world position for an item on top of furniture; null if it is too big or there is no place left.</summary>
    public static Vector3? FindPlace(ItemData? item, RoomObject table)
    {
        if (!IsSmall(item))
            return null;
        var things = ThingsOn(table);
        foreach (var place in PlacesOn(table))
            if (!things.Exists(thing => IsAt(thing, place)))
                return place;
        return null;
    }

    /// <summary>
    /// Returns what an item replaces after a tap: usually the tapped furniture. A small item replaces the last one on a full table; a large
    /// one that is tapped onto a small item replaces the table below that.
    /// </summary>
    public static RoomObject FindRival(ItemData? item, RoomObject tapped) =>
        IsSmall(item)
            ? FindPlace(item, tapped) == null && ThingsOn(tapped) is [.., var last]
                ? last
                : tapped
            : Below(tapped) ?? tapped;

    /// <summary>True if two pieces of furniture can swap places. Large ones can't take the place of a small item on a table.</summary>
    public static bool CanSwap(RoomObject thing, RoomObject rival) =>
        Below(thing) == null || IsSmall(rival.pUserItemData?.Item);

    private static bool IsSmall(ItemData? item) => item?.GetAttribute("Small", false) == true;

    private static bool IsOn(RoomObject thing, RoomObject table) => PlacesOn(table).Exists(place => IsAt(thing, place));

    private static bool IsAt(RoomObject thing, Vector3 place) =>
        Vector3.Distance(thing.Transform.Position, place) < Near;

    private static List<Vector3> PlacesOn(RoomObject table)
    {
        var places = new List<Vector3>();
        foreach (var text in (table.pUserItemData?.Item?.GetAttribute("Tops", "") ?? "").Split('|'))
            if (Utilities.GetVector3FromString(text, out var place))
                places.Add(table.Transform.ToWorld(place));
        return places;
    }

    private static List<RoomObject> ThingsRound(RoomObject thing) =>
        thing.Owner.GetAbove<DollhouseRoom>()?.Owner.GetAllBelow<RoomObject>() ?? [];
}
