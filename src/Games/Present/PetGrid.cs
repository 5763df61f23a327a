namespace ZVQMiniGames.PresentFinder.Pet;

/// <summary>Directions and distances between the twelve pets, which stand in three rows of four.</summary>
public static class PetGrid
{
    public const int Columns = 4;
    public const int Count = 12;

    /// <summary>Direction from one pet to another: left or right first, up or down only within a column.</summary>
    public static Direction Find(int from, int to)
    {
        var right = to % Columns - from % Columns;
        var down = to / Columns - from / Columns;
        return right < 0 ? Direction.Left
            : right > 0 ? Direction.Right
            : down < 0 ? Direction.Up
            : down > 0 ? Direction.Down
            : Direction.None;
    }

    /// <summary>Returns true if a pet lies anywhere in the given direction.</summary>
    public static bool Follows(Direction way, int from, int to) =>
        way switch
        {
            Direction.Left => to % Columns < from % Columns,
            Direction.Right => to % Columns > from % Columns,
            Direction.Up => to / Columns < from / Columns,
            Direction.Down => to / Columns > from / Columns,
            _ => false,
        };

    public static int Distance(int from, int to) =>
        Math.Abs(to % Columns - from % Columns) + Math.Abs(to / Columns - from / Columns);
}
