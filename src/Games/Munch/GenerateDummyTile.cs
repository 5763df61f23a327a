namespace ZVQMiniGames.Chompel.Book;

/// <summary>Plain tiles behind the board and beyond its edges.</summary>
public class GenerateDummyTile : ZVBehaviour
{
    /// <summary>Lies below the board, and goes with it.</summary>
    public SceneObject _GridParent;
    public Template _TileTemplate;
    public Color _TileColor = new(.5f, .5f, .5f);
    public int _ExtraColumnCount = 8, _ExtraRowCount = 2;
    public float _ParentYOffset;

    private readonly List<SceneObject> mTiles = [];
    private TileManager mTileManager = null!;

    protected override void Start()
    {
        mTileManager = Stage.FindFirst<TileManager>()!;
        mTileManager._OnTileGenerated += StartDummyGridGeneration;
    }

    /// <summary>Each board gets a backdrop of its own.</summary>
    public void StartDummyGridGeneration(int row, int column, Vector2 boundSize, Vector3 tileScale)
    {
        foreach (var old in mTiles) Destroy(old);
        mTiles.Clear();
        _GridParent.Transform.LocalPosition = new Vector3(0, _ParentYOffset, 1);
        var size = boundSize * new Vector2(tileScale.X, tileScale.Y);
        foreach (var place in ZVQUtilities.GenerateGridCellPositions(row + _ExtraRowCount, column + _ExtraColumnCount, size, Vector2.Zero)) GenerateDummy(new Vector3(place, 0), tileScale);
    }

    private void GenerateDummy(Vector3 place, Vector3 tileSize)
    {
        var tile = _TileTemplate.Copy(_GridParent);
        (tile.Transform.LocalPosition, tile.Transform.LocalScale) = (place, tileSize);
        tile.Get<AnswerTile>()!._BackgroundRenderer!.Color = _TileColor;
        mTiles.Add(tile);
    }
}
