namespace ZVQMiniGames.Chompel.Book;

/// <summary>A right answer and the path to it.</summary>
/// <param name="_Distance">In a straight line, in cells.</param>
public record struct TileObjectData(TilePosition _TilePosition, float _Distance, List<TilePosition> _PathNodes);
