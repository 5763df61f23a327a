namespace ZVQMiniGames.Chompel.Book;

/// <summary>One cell of the board and the object that shows it.</summary>
public class Tile
{
    public Tile(TilePosition position, TileType type, SceneObject tileObject)
    {
        pPosition = position;
        pType = type;
        pObject = tileObject;
        pAnswer = tileObject.Get<AnswerTile>();
        if (pAnswer != null)
            pAnswer.EnableContent(true);
    }

    public TilePosition pPosition { get; }
    public TileType pType { get; set; }
    public SceneObject pObject { get; }
    public AnswerTile? pAnswer { get; }
    public Vector2 pSize => pAnswer == null ? default : pAnswer.pBackgroundSize;

    public Rect pRect
    {
        get
        {
            var place = pObject.Transform.Position;
            var size = pSize;
            return new Rect(place.X - size.X / 2, place.Y - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>Its answer has been munched.</summary>
    public void Clear()
    {
        if (pType != TileType.CONTENT)
            return;
        foreach (var child in pObject.Children)
            child.Active = false;
        pType = TileType.EMPTY;
    }
}
