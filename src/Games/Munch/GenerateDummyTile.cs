namespace ZVQMiniGames.Chompel.Book;

using ZVQMiniGames.Util;

/// <summary>Backdrop of plain tiles behind the board and beyond its edges.</summary>
public class GenerateDummyTile : ZVBehaviour
{
    /// <summary>Parent of the backdrop tiles; it moves with the board.</summary>
    public SceneObject _GridParent;
    public Template _TileTemplate;
    public Color _TileColor = new(.5f, .5f, .5f);
    public int _ExtraColumnCount = 8;
    public int _ExtraRowCount = 2;
    public float _ParentYOffset;

    private TileManager? mTileManager;

    protected override void OnCreate()
    {
        mTileManager = Stage.FindFirst<TileManager>();
        if (mTileManager != null)
            mTileManager._OnTileGenerated += StartDummyGridGeneration;
    }

    protected override void OnDestroy()
    {
        if (mTileManager != null)
            mTileManager._OnTileGenerated -= StartDummyGridGeneration;
    }

    /// <summary>Rebuilds the backdrop for a new board.</summary>
    public void StartDummyGridGeneration(int row, int column, Vector2 boundSize, Vector3 tileScale)
    {
        foreach (var old in _GridParent.Children)
            Destroy(old);
        _GridParent.Transform.LocalPosition = new Vector3(0, _ParentYOffset, 1);
        var size = boundSize * new Vector2(tileScale.X, tileScale.Y);
        foreach (
            var place in ZVQUtilities.GenerateGridCellPositions(
                row + _ExtraRowCount,
                column + _ExtraColumnCount,
                size,
                Vector2.Zero
            )
        )
            GenerateDummy(new Vector3(place, 0), tileScale);
    }

    public void GenerateDummy(Vector3 pos, Vector3 tileSize)
    {
        var tile = _TileTemplate.Copy(_GridParent);
        tile.Transform.LocalPosition = pos + Vector3.UnitZ;
        tile.Transform.LocalScale = tileSize;
        tile.Get<AnswerTile>()!._BackgroundRenderer!.Color = _TileColor;
    }
}
