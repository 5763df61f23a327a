namespace ZVQMiniGames.Chompel.Book;

/// <summary>Cell of the board, counted from the lower left; also the offset between two cells.</summary>
public record struct TilePosition(int _Row, int _Column)
{
    /// <summary>Offsets of the four neighbors: below, left, right, above.</summary>
    public static readonly TilePosition[] Steps = [new(-1, 0), new(0, -1), new(0, 1), new(1, 0)];

    public static TilePosition operator +(TilePosition a, TilePosition b) =>
        new(a._Row + b._Row, a._Column + b._Column);

    public static TilePosition operator -(TilePosition a, TilePosition b) =>
        new(a._Row - b._Row, a._Column - b._Column);

    public override readonly string ToString() => $"_Row : {_Row} _Column : {_Column}";
}
