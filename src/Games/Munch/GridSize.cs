namespace ZVQMiniGames.Chompel.Book;

[SceneRecord]
public class GridSize
{
    public short _Rows = 4;
    public short _Columns = 6;
}
