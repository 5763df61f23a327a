namespace ZVQMiniGames.Chompel.Book;

public record PathNode(TilePosition _TilePosition, Vector3 _Position);
