namespace ZVQMiniGames.Chompel.Book;

/// <summary>Scene template of one type of tile.</summary>
[SceneRecord]
public class TileData
{
    public TileType _Type;
    public Template _Object;
}
