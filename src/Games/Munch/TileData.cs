namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class TileData
{
    public TileType _Type;
    public Template _Object;
}
