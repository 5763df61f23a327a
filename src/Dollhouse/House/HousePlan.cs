namespace DEZidaz;

/// <summary>
/// Building rules of the house, for rooms of any width. Each floor lists its rooms from left to right; the x axis points to the left.
/// </summary>
public static class HousePlan
{
    /// <summary>Width of a ground tile, in meters.</summary>
    public const float Tile = 8;

    /// <summary>Greatest number of ground tiles on one side, since a corrupt save may place a room anywhere.</summary>
    private const int MostTiles = 50;

    /// <summary>Shapes of the flights of stairs.</summary>
    public enum Stairs
    {
        LeftBase,
        Left,
        Right,
        LeftTop,
        RightTop,
    }

    /// <summary>Openings of a room or of the staircase: a door or a closed wall on each side, and a passage to the right.</summary>
    public readonly record struct Walls(bool HasLeftDoor, bool HasRightDoor, bool HasDoorway);

    /// <summary>Pillar below a room that juts out.</summary>
    public readonly record struct Pillar(RoomInfo Room, int Floor, bool IsLeft, bool HasSupport);

    /// <summary>Returns the floor at a height, or -1 if it lies between two floors.</summary>
    public static int FloorOf(float y, float roomHeight) =>
        MathF.Round(y / roomHeight) is var floor && Math.Abs(y / roomHeight - floor) < .01f ? (int)floor : -1;

    public static int Compare(RoomInfo a, RoomInfo b) => (int)(b._Bounds.Min.X - a._Bounds.Min.X);

    public static Stairs StairsOf(int floor, int top) =>
        (floor == 0, floor == top, floor % 2 == 0) switch
        {
            (true, _, _) => Stairs.LeftBase,
            (_, true, true) => Stairs.RightTop,
            (_, true, false) => Stairs.LeftTop,
            (_, _, true) => Stairs.Left,
            _ => Stairs.Right,
        };

    public static Walls WallsOf(List<RoomInfo> floor, int index)
    {
        var room = floor[index];
        var isLast = index == floor.Count - 1;
        var isLeftEnd = index == 0 && room.IsLeft;
        var isRightEnd = !isLeftEnd && isLast && room._Bounds.Max.X <= 0;
        return new Walls(!isLeftEnd, !isRightEnd, !isLast || room.IsLeft);
    }

    public static Walls WallsOfStairs(List<RoomInfo> floor)
    {
        var left = floor.Count > 0 && floor[0].IsLeft;
        var right = floor.Count > 0 && !floor[^1].IsLeft;
        return new Walls(left, right, right);
    }

    /// <summary>Returns how far the house extends to both sides.</summary>
    public static (float Left, float Right) Reach(IEnumerable<List<RoomInfo>> floors)
    {
        var left = 0f;
        var right = 0f;
        foreach (var floor in floors)
            if (floor.Count > 0)
            {
                left = Math.Max(left, floor[0]._Bounds.Max.X);
                right = Math.Min(right, floor[^1]._Bounds.Min.X);
            }
        return (left, right);
    }

    /// <summary>Returns the number of ground tiles for a side that extends this far.</summary>
    public static int TilesFor(float reach, float stairwayWidth) =>
        (int)Math.Min(Math.Abs((reach + (reach > 0 ? stairwayWidth : -stairwayWidth) / 2) / Tile), MostTiles);

    /// <summary>Returns the pillars below rooms that jut out, down to the first floor that extends as far, or to the ground.</summary>
    public static IEnumerable<Pillar> PillarsOf(IReadOnlyDictionary<int, List<RoomInfo>> floors)
    {
        for (var floor = floors.Count - 1; floor > 0; floor--)
            foreach (var room in floors[floor])
                for (var below = floor - 1; below >= 0 && !floors[below].Exists(other => Carries(other, room)); below--)
                    yield return new Pillar(room, below, room.IsLeft, below == floor - 1);
    }

    /// <summary>Returns the rooms that need a roof, from the top floor down.</summary>
    public static IEnumerable<(RoomInfo Room, int Floor)> RoofsOf(IReadOnlyDictionary<int, List<RoomInfo>> floors)
    {
        for (var floor = floors.Count - 1; floor >= 0; floor--)
            foreach (var room in floors[floor])
                if (!IsCovered(floors, floor, room))
                    yield return (room, floor);
    }

    /// <summary>Returns the positions for another room, up to one floor above the house.</summary>
    public static IEnumerable<Vector3> FreePlaces(
        IReadOnlyDictionary<int, List<RoomInfo>> floors,
        Vector2 room,
        float stairwayWidth,
        int mostLeft,
        int mostRight,
        int mostFloors
    )
    {
        for (var floor = 0; floor <= floors.Count && floor < mostFloors; floor++)
        {
            var rooms = floors.GetValueOrDefault(floor) ?? [];
            var y = room.Y * floor;
            var beside = (stairwayWidth + room.X) / 2;
            var left = beside;
            var right = -beside;
            if (rooms.Exists(one => one.IsLeft))
                left = rooms[0]._Bounds.Max.X + room.X / 2;
            if (rooms.Exists(one => one._Bounds.Min.X < 0))
                right = rooms[^1]._Bounds.Min.X - room.X / 2;
            if (left == beside || left < room.X * mostLeft)
                yield return new Vector3(left, y, 0);
            if (right == -beside || right > -room.X * mostRight)
                yield return new Vector3(right, y, 0);
        }
    }

    /// <summary>Returns the rooms that can be removed: the outermost ones of each floor.</summary>
    public static IEnumerable<RoomInfo> RemovableRooms(
        IReadOnlyDictionary<int, List<RoomInfo>> floors,
        Predicate<RoomInfo> isKept
    )
    {
        foreach (var (_, rooms) in floors.OrderBy(floor => floor.Key))
        {
            if (rooms.Count == 0)
                continue;
            if (!isKept(rooms[0]) && (rooms.Count == 1 || rooms[0].IsLeft))
                yield return rooms[0];
            if (rooms.Count > 1 && !isKept(rooms[^1]) && !rooms[^1].IsLeft)
                yield return rooms[^1];
        }
    }

    private static bool Carries(RoomInfo lower, RoomInfo room) =>
        room.IsLeft ? lower._Bounds.Max.X >= room._Bounds.Max.X : lower._Bounds.Min.X <= room._Bounds.Min.X;

    private static bool IsCovered(IReadOnlyDictionary<int, List<RoomInfo>> floors, int floor, RoomInfo room)
    {
        var min = room._Bounds.Min.X;
        var max = room._Bounds.Max.X;
        for (var higher = floor + 1; higher < floors.Count; higher++)
            if (
                floors[higher]
                    .Exists(other =>
                        other._Bounds.Min.X < max && max <= other._Bounds.Max.X
                        || other._Bounds.Min.X <= min && min < other._Bounds.Max.X
                    )
            )
                return true;
        return false;
    }
}
