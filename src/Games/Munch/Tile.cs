namespace ZVQMiniGames.Chompel.Book;

using DEZidaz.Tween;

/// <summary>One cell of the board and the object that shows it.</summary>
public class Tile
{
    private const float MakingRoomTime = .25f;

    private bool mIsShared;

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

    /// <summary>Offset of the creature on this tile, so that the answer stays visible: below words, beside pictures.</summary>
    public Vector2 pHopperAside =>
        pType != TileType.CONTENT ? default
        : IsWord ? new Vector2(0, -.36f) * pSize
        : new Vector2(.26f, -.03f) * pSize;

    private bool IsWord => pAnswer.OrNull()?._Text.OrNull()?.Content.Length > 0;

    /// <summary>Moves the answer aside for the creature, or back to the middle.</summary>
    public void Share(bool isShared)
    {
        if (mIsShared == isShared || pAnswer.OrNull()?._ContentObject.OrNull() is not { } content)
            return;
        mIsShared = isShared;
        var aside = isShared ? (IsWord ? new Vector2(0, .22f) : new Vector2(-.22f, 0)) * pSize : default;
        Tween.Stop(content);
        content.GlideLocalTo(new Vector3(aside / pObject.Transform.LocalScale.X, 0), MakingRoomTime);
    }

    /// <summary>Removes the answer from the tile.</summary>
    public void Clear()
    {
        if (pType != TileType.CONTENT)
            return;
        foreach (var child in pObject.Children)
            child.Active = false;
        pType = TileType.EMPTY;
    }
}
