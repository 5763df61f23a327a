namespace ZVQMiniGames.Sorting.ConveyorBelt;

using ZVQMiniGames.Util;

/// <summary>
/// The board: builds it from a saved layout, replaces tiles and chutes, and finds paths for the boats. It lies flat, and its first row is
/// the farthest. Everything below this object belongs to the board.
/// </summary>
public partial class GridManager : Component
{
    /// <summary>Layout to try out, for somebody who has just made a board. Null in a normal game.</summary>
    public static GridSave? _PlayTestData;

    /// <summary>Space between two cells.</summary>
    public Vector2 _TileSpacing;
    public Vector3 _TileSize = Vector3.One;
    public Vector3 _GridOffset;
    public TileTypeConfig _TileConfig;

    /// <summary>Content of an empty cell. Its first child marks the cell for those who make boards.</summary>
    public Template _DefaultTilePiece;

    private TileData[,]? mGrid;
    private int mRows;
    private int mColumns;

    static GridManager() =>
        Stage.Resetting += () =>
        {
            _PlayTestData = null;
            pInstance = null;
        };

    public static GridManager? pInstance { get; private set; }

    private TileData DefaultTile => _DefaultTilePiece.Root.Get<TileData>()!;

    protected override void OnCreate()
    {
        if (pInstance == null)
            pInstance = this;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
    }

    /// <summary>Creates an empty board.</summary>
    /// <param name="canHaveEmptyTiles">Keeps the marks of empty cells.</param>
    public TileData[,] GenerateGrid(int rows, int cols, bool canHaveEmptyTiles)
    {
        DestroyGrid();
        mRows = rows;
        mColumns = cols;
        mGrid = new TileData[rows, cols];
        var points = ZVQUtilities.GenerateGridCellPositions(
            rows,
            cols,
            new Vector2(_TileSize.X, _TileSize.Y),
            _TileSpacing
        );
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < cols; column++)
            {
                var tile = InstantiateOfType(
                    DefaultTile._TileType,
                    new Vector3(points[row, column].X, 0, points[row, column].Y),
                    _TileSize
                )!;
                tile.SetParent(Owner);
                tile.Name = $"Tile({row}, {column})";
                mGrid[row, column] = tile.Get<TileData>()!;
                if (!canHaveEmptyTiles)
                    RemoveMark(mGrid[row, column]);
            }
        }
        Transform.Position += _GridOffset;
        return mGrid;
    }

    public TileData[,] GenerateGrid(GridSave gridsave, bool canHaveEmptyTiles)
    {
        var grid = GenerateGrid(gridsave._Rows, gridsave._Columns, canHaveEmptyTiles);
        foreach (var cell in gridsave._GridData)
        {
            if (cell._TileType is not ("" or TileData.EmptyTile))
            {
                ReplaceTile(cell._X, cell._Y, cell._TileType);
                if (!canHaveEmptyTiles && GetTileTypeSize(grid[cell._X, cell._Y].Owner) == TileSize.FOUR_TILE_BOX)
                    foreach (var covered in CoveredBy(cell._X, cell._Y))
                        RemoveMark(covered);
            }
            if (cell._ChuteType is not ("" or TileData.NoChute))
                ReplaceChute(cell._X, cell._Y, cell._ChuteType);
        }
        return grid;
    }

    public void DestroyGrid()
    {
        if (mGrid == null)
            return;
        foreach (var child in Owner.Children)
            Destroy(child);
        Transform.Position = Vector3.Zero;
        mGrid = null;
        mRows = 0;
        mColumns = 0;
    }

    /// <summary>Empties all cells.</summary>
    public void ClearGridData()
    {
        if (mGrid == null)
        {
            ZVDebug.Log("No grid to clear !");
            return;
        }
        for (var row = 0; row < mRows; row++)
        {
            for (var column = 0; column < mColumns; column++)
            {
                mGrid[row, column].OnTileTypeUpdated(_DefaultTilePiece.Root);
                mGrid[row, column].OnChuteTypeUpdated(_DefaultTilePiece.Root);
            }
        }
    }

    /// <summary>Returns the layout of the current board, without a name.</summary>
    public GridSave GetGridSaveData()
    {
        var save = new GridSave { _Rows = mRows, _Columns = mColumns };
        for (var row = 0; row < mRows; row++)
        {
            for (var column = 0; column < mColumns; column++)
            {
                var tile = mGrid![row, column];
                if (
                    tile._IsLinkedTile
                    || tile._TileType.Length == 0
                    || (tile._TileType, tile._ChuteType) == (DefaultTile._TileType, DefaultTile._ChuteType)
                )
                    continue;
                save._GridData.Add(
                    new GridData
                    {
                        _TileType = tile._TileType,
                        _ChuteType = tile._ChuteType,
                        _X = row,
                        _Y = column,
                    }
                );
            }
        }
        save._AnswerScannerCount = save._GridData.Count(cell => cell._TileType == TileData.AnswerScanner);
        return save;
    }

    public void ReplaceTile(SceneObject tileToBeReplaced, string replacingTileName)
    {
        var (row, column) = GetIndex(tileToBeReplaced.Get<TileData>()!);
        ReplaceTile(row, column, replacingTileName);
    }

    /// <summary>Replaces a tile. Does nothing if the cell is covered by a larger tile or the new one doesn't fit.</summary>
    public void ReplaceTile(int indexX, int indexY, string replacingTileName)
    {
        if (FindTile(indexX, indexY) is not { _IsLinkedTile: false } old)
            return;
        var isBox = SizeOf(replacingTileName) == TileSize.FOUR_TILE_BOX;
        if (GetTileTypeObject(replacingTileName) == null || isBox && (indexX + 1 >= mRows || indexY + 1 >= mColumns))
        {
            Log.Warn($"{replacingTileName} doesn't fit into cell {indexX}, {indexY}.");
            return;
        }
        if (isBox)
        {
            foreach (var covered in CoveredBy(indexX, indexY))
                covered.OnTileTypeUpdated(_DefaultTilePiece.Root);
            foreach (var covered in CoveredBy(indexX, indexY))
                covered.UpdateTileLink(replacingTileName, true);
        }
        else if (SizeOf(old._TileType) == TileSize.FOUR_TILE_BOX)
        {
            foreach (var covered in CoveredBy(indexX, indexY))
                covered.UpdateTileLink(DefaultTile._TileType, false);
        }
        var made = InstantiateOfType(replacingTileName, old.Transform.Position, old.Transform.LocalScale)!;
        made.Name = old.Owner.Name;
        made.SetParent(Owner);
        var tile = mGrid![indexX, indexY] = made.Get<TileData>()!;
        if (isBox)
            foreach (var covered in CoveredBy(indexX, indexY))
                covered._LinkedTileObject = made;
        tile.OnChuteTypeUpdated(old._ChuteChildObject);
        Destroy(old.Owner);
    }

    public void ReplaceChute(SceneObject chuteToBeReplaced, string replacingChuteName)
    {
        var (row, column) = GetIndex(chuteToBeReplaced.Get<TileData>()!);
        ReplaceChute(row, column, replacingChuteName);
    }

    /// <summary>Replaces the chute of a tile. It is visible only at the edge of the board.</summary>
    public void ReplaceChute(int indexX, int indexY, string replacingChuteName)
    {
        if (FindTile(indexX, indexY) is not { } tile)
            return;
        if (tile._ChuteChildObject != null)
            Destroy(tile._ChuteChildObject);
        tile._ChuteType = replacingChuteName;
        tile._ChuteChildObject = null;
        if (
            FindTurn(indexX, indexY, tile._TileType) is not { } turn
            || InstantiateOfType(replacingChuteName, tile.Transform.Position, null) is not { } chute
        )
            return;
        chute.Transform.Rotate(new Vector3(0, turn, 0));
        chute.SetParent(tile.Owner);
        chute.Name = $"Chute({indexX}, {indexY})";
        tile._ChuteChildObject = chute;
    }

    /// <summary>Creates a tile or a chute. Returns null for an unknown type.</summary>
    public SceneObject? InstantiateOfType(string typeName, Vector3? position, Vector3? scale)
    {
        if ((GetTileTypeObject(typeName) ?? GetChuteTypeObject(typeName)) is not { } template)
            return null;
        var made = template.Copy();
        made.Transform.Position = position ?? made.Transform.Position;
        made.Transform.LocalScale = scale ?? made.Transform.LocalScale;
        return made;
    }

    public Template? GetTileTypeObject(string tileTypeName) => FindType(tileTypeName)?._TileTypeObject;

    public Template? GetChuteTypeObject(string chuteTypeName) =>
        Array.Find(_TileConfig._ChuteTypes, type => type._ChuteTypeName == chuteTypeName)?._ChuteTypeObject;

    public string? GetTileTypeName(SceneObject tile) => tile.Get<TileData>()?._TileType;

    public string? GetChuteTypeName(SceneObject chute) => chute.Get<TileData>()?._ChuteType;

    public TileSize GetTileTypeSize(SceneObject tileObj) => SizeOf(GetTileTypeName(tileObj));

    private TileSize SizeOf(string? type) => FindType(type)?._TileTypeSize ?? TileSize.ONE_TILE;

    /// <summary>Returns the row and column of a tile, or -1, -1 if it isn't on this board.</summary>
    public (int X, int Y) GetIndex(TileData tile)
    {
        for (var row = 0; row < mRows; row++)
        for (var column = 0; column < mColumns; column++)
            if (ReferenceEquals(mGrid![row, column], tile))
                return (row, column);
        return (-1, -1);
    }

    private static void RemoveMark(TileData tile)
    {
        if (tile.Owner.ChildCount > 0)
            Destroy(tile.Owner.GetChild(0));
    }

    private TileType? FindType(string? name) => Array.Find(_TileConfig._TileTypes, type => type._TileTypeName == name);

    private TileData? FindTile(int row, int column) =>
        row >= 0 && row < mRows && column >= 0 && column < mColumns ? mGrid![row, column] : null;

    /// <summary>The other three cells covered by a tile of four.</summary>
    private TileData[] CoveredBy(int row, int column) =>
        [mGrid![row + 1, column], mGrid[row, column + 1], mGrid[row + 1, column + 1]];

    /// <summary>
    /// Rotation of a tile's chute in degrees, where 0 is the upper edge; null inside the board. In a corner it depends on the tile, which
    /// may be closed toward one of the edges.
    /// </summary>
    private float? FindTurn(int row, int column, string tile)
    {
        var isLeft = column == 0;
        var isRight = column == mColumns - 1;
        var isLevel = tile == "TILE_STRAIGHT_LEFTRIGHT";
        if (row == 0)
            return isLeft && (isLevel || tile == "TILE_CURVED_BOTTOMLEFT") ? -90
                : isRight && (isLevel || tile == "TILE_CURVED_BOTTOMRIGHT") ? 90
                : 0;
        if (row == mRows - 1)
            return isLeft && (isLevel || tile == "TILE_CURVED_TOPLEFT") ? -90
                : isRight && (isLevel || tile == "TILE_CURVED_TOPRIGHT") ? 90
                : 180;
        return isLeft ? -90
            : isRight ? 90
            : null;
    }
}
