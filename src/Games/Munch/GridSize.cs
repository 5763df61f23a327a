namespace ZVQMiniGames.Chompel.Book;

/// <summary>Size of a board in tiles.</summary>
[SceneRecord]
public class GridSize
{
    public short _Rows = 4;
    public short _Columns = 6;
}
