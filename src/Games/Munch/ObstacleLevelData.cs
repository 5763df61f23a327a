namespace ZVQMiniGames.Chompel.Book;

/// <summary>An obstacle on every board of a level.</summary>
[SceneRecord]
public class ObstacleLevelData
{
    public TileType _Type;
    public float _Probability;
}
