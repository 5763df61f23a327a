namespace ZVQMiniGames.Chompel.Book;

/// <summary>Tile on a drawn path, with its position in world space.</summary>
public record PathNode(TilePosition _TilePosition, Vector3 _Position);
