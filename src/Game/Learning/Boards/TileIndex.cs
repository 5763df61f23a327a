namespace ZVQMiniGames;

using System.Globalization;

/// <summary>Row and column of a tile.</summary>
[SceneRecord]
public struct TileIndex(int row, int col) : IEquatable<TileIndex>
{
    public int _Row = row;
    public int _Col = col;

    public readonly int pSqrMagnitude => _Row * _Row + _Col * _Col;

    public static TileIndex operator +(TileIndex a, TileIndex b) => new(a._Row + b._Row, a._Col + b._Col);

    public static TileIndex operator -(TileIndex a, TileIndex b) => new(a._Row - b._Row, a._Col - b._Col);

    public static bool operator ==(TileIndex a, TileIndex b) => a.Equals(b);

    public static bool operator !=(TileIndex a, TileIndex b) => !a.Equals(b);

    public readonly bool Equals(TileIndex other) => _Row == other._Row && _Col == other._Col;

    public override readonly bool Equals(object? obj) => obj is TileIndex other && Equals(other);

    public override readonly int GetHashCode() => _Row ^ _Col;

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"{_Row} {_Col}");
}
