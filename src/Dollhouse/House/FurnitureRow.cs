namespace DEZidaz;

using DEZidaz.Room;

/// <summary>Arranges the furniture on a room's floor side by side between the walls.</summary>
public static class FurnitureRow
{
    /// <summary>Category of the items that stand on the floor, and of their markers.</summary>
    private const int OnFloor = 654;

    /// <summary>Distance from the middle of the room to the side walls, in meters.</summary>
    private const float ToSideWall = 3.8f;

    /// <summary>Distance from the middle of the room to the back wall, in meters.</summary>
    private const float ToBackWall = 1.9f;

    /// <summary>Greatest width of a chair, in meters. Chairs are turned to their table; wider furniture stands straight.</summary>
    private const float WidthOfChair = 1;

    /// <summary>
    /// Moves furniture that has been put on a marker to the nearest free space between its neighbors and the walls. If there is none near
    /// by, the neighbors make way.
    /// </summary>
    /// <returns>The neighbors that have moved, with everything that stands on them; null if the floor is too full.</returns>
    public static List<RoomObject>? MakeFit(DollhouseRoom room, RoomObject thing)
    {
        if (!BelongsOnFloor(thing.pUserItemData?.Item) || TableTop.Below(thing) != null)
            return [];
        if (thing.Get<BoxCollider>() is not { } collider)
            return [];
        if (collider.Size.X * thing.Transform.LocalScale.X > WidthOfChair)
            thing.Transform.LocalEuler = Vector3.Zero;
        var place = thing.Transform.LocalPosition;
        var box = BoxOf(room, thing);
        var marker = room
            ._Markers.FindAll(marker => marker._Category == OnFloor)
            .MinBy(marker => Math.Abs(marker.Transform.LocalPosition.X - place.X));
        if (marker == null)
            return [];
        var wanted = marker.Transform.LocalPosition;
        var z = Math.Max(wanted.Z, place.Z - box.Min.Z - ToBackWall);
        var back = box.Min.Z + z - place.Z;
        var front = box.Max.Z + z - place.Z;
        var others = ThingsOnFloor(room, thing);
        var boxes = others.ConvertAll(other => BoxOf(room, other));
        var middle = wanted.X + box.Center.X - place.X;
        var half = box.Size.X / 2;
        var found = FloorSpace.Find(
            middle,
            half,
            ToSideWall,
            [
                .. boxes
                    .Where(other => other.Min.Z < front && other.Max.Z > back)
                    .Select(other => (other.Min.X, other.Max.X)),
            ]
        );
        var moved = new List<RoomObject>();
        if (found is not { } near || Math.Abs(near - middle) > half)
        {
            var row = FloorSpace.Arrange(
                [(middle, half), .. boxes.Select(other => (other.Center.X, other.Size.X / 2))],
                ToSideWall
            );
            for (var i = 0; row != null && i < others.Count; i++)
                if (Math.Abs(row[i + 1] - boxes[i].Center.X) > .001f)
                    moved.AddRange(Shift(others[i], row[i + 1] - boxes[i].Center.X));
            found = row?[0] ?? found;
        }
        thing.Transform.LocalPosition = new Vector3((found ?? middle) + place.X - box.Center.X, wanted.Y, z);
        return found == null ? null : moved;
    }

    /// <summary>Returns true if an item fits on the floor beside all others.</summary>
    /// <param name="instead">Furniture that the item would replace, or null.</param>
    public static bool HasSpace(DollhouseRoom room, ItemData item, float width, RoomObject? instead)
    {
        if (!BelongsOnFloor(item) || instead != null && width <= BoxOf(room, instead).Size.X)
            return true;
        var row = ThingsOnFloor(room, instead).ConvertAll(other => BoxOf(room, other).Size.X / 2);
        return FloorSpace.Arrange([(0, width / 2), .. row.Select(half => (0f, half))], ToSideWall) != null;
    }

    private static bool BelongsOnFloor(ItemData? item) => item?.HasCategory(OnFloor) == true;

    private static List<RoomObject> ThingsOnFloor(DollhouseRoom room, RoomObject? except) =>
        room
            .Owner.GetAllBelow<RoomObject>()
            .FindAll(other =>
                !ReferenceEquals(other, except)
                && BelongsOnFloor(other.pUserItemData?.Item)
                && TableTop.Below(other) == null
            );

    // Returns the bounds of furniture in the room's local space.
    private static Bounds BoxOf(DollhouseRoom room, RoomObject thing) =>
        thing.Get<BoxCollider>() is { } box
            ? new Bounds(box.Center, box.Size).Transformed(thing.Transform.World * room.Transform.WorldInverse)
            : default;

    private static List<RoomObject> Shift(RoomObject thing, float way)
    {
        // Items that are attached to the furniture move along anyway.
        var things = TableTop.ThingsOn(thing).FindAll(small => small.Owner.Parent != thing.Owner);
        things.Add(thing);
        foreach (var one in things)
            one.Transform.LocalPosition += new Vector3(way, 0, 0);
        return things;
    }
}
