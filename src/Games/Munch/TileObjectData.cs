namespace ZVQMiniGames.Chompel.Book;

/// <summary>A right answer, and the way there.</summary>
/// <param name="_Distance">In a straight line, in cells.</param>
public record struct TileObjectData(TilePosition _TilePosition, float _Distance, List<TilePosition> _PathNodes);
