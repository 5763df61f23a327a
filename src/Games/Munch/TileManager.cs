namespace ZVQMiniGames.Chompel.Book;

/// <summary>The Munch board: creates the tiles and answers queries about them. Its own position is the board's center.</summary>
public class TileManager : ZVBehaviour
{
    public Camera _MainCamera;
    public float _ScaleFactore = .85f;

    private TileData[] mTileData = [];

    /// <summary>Raised after each build with the number of rows and columns, the unscaled size of a tile, and the scale.</summary>
    public event Action<int, int, Vector2, Vector3>? _OnTileGenerated;

    public Tile[,]? pTiles { get; private set; }
    public int pRows { get; private set; }
    public int pColumns { get; private set; }

    /// <summary>Size of a scaled tile in world units, measured with the first one.</summary>
    public Vector2 pTileSize { get; private set; }

    /// <summary>Replaces the tiles with those of a new map.</summary>
    public void InitializeTileData(TileType[,] map, TileData[] templates)
    {
        ClearAllTiles();
        pRows = map.GetLength(0);
        pColumns = map.GetLength(1);
        mTileData = templates;
        pTiles = new Tile[pRows, pColumns];
        for (var row = 0; row < pRows; row++)
        for (var column = 0; column < pColumns; column++)
            pTiles[row, column] = MakeTile(new TilePosition(row, column), map[row, column]);
        _OnTileGenerated?.Invoke(pRows, pColumns, pTileSize / _ScaleFactore, new Vector3(_ScaleFactore));
    }

    public Tile GetTile(TilePosition position) => pTiles![position._Row, position._Column];

    public bool IsValidTile(int row, int column) =>
        IsInside(row, column) && pTiles![row, column].pType != TileType.BLOCKED;

    public bool IsEmptyTile(int row, int column) =>
        IsValidTile(row, column) && pTiles![row, column].pType == TileType.EMPTY;

    public bool IsContentTile(int row, int column) =>
        IsValidTile(row, column) && pTiles![row, column].pType == TileType.CONTENT;

    public bool IsSpecialTile(int row, int column) => !IsEmptyTile(row, column) && !IsContentTile(row, column);

    public void UpdateTileType(int row, int column, TileType type)
    {
        if (IsEmptyTile(row, column))
            pTiles![row, column].pType = type;
    }

    public List<TilePosition> GetAllContentTilesPosition() =>
        [.. All().Where(tile => tile.pType == TileType.CONTENT).Select(tile => tile.pPosition)];

    public List<Tile> GetNeighbourTiles(TilePosition position) =>
        [
            .. TilePosition
                .Steps.Select(step => position + step)
                .Where(cell => IsValidTile(cell._Row, cell._Column))
                .Select(GetTile),
        ];

    public Vector2 GetWorldPosition(TilePosition position)
    {
        var middle = Transform.Position;
        return new Vector2(
            middle.X + pTileSize.X * (position._Column - (pColumns - 1) * .5f),
            middle.Y + pTileSize.Y * (position._Row - (pRows - 1) * .5f)
        );
    }

    /// <param name="point">Screen coordinates from the upper left, as gestures report them.</param>
    public Vector2 GetScreenToWorldPosition(Vector2 point)
    {
        var place = _MainCamera.ScreenToWorld(
            new Vector3(point.X, Screen.Height - point.Y, -_MainCamera.Transform.Position.Z)
        );
        return new Vector2(place.X, place.Y);
    }

    public Tile? GetTileOfPosition(Vector2 place) => All().FirstOrDefault(tile => tile.pRect.Contains(place));

    /// <summary>Step from the creature to the neighboring tile at a point of the screen; null if there is none.</summary>
    public TilePosition? GetDirection(Vector2 point, TilePosition character)
    {
        var place = GetScreenToWorldPosition(point);
        return GetNeighbourTiles(character).Find(tile => tile.pRect.Contains(place))?.pPosition - character;
    }

    /// <summary>Shortest path as a list of cells, avoiding obstacles and enemies; empty if there is none.</summary>
    public List<TilePosition> FindWay(TilePosition from, TilePosition to)
    {
        var left = Reach.From(to, pRows, pColumns, cell => cell != from && IsSpecialTile(cell._Row, cell._Column));
        if (!left.ContainsKey(from))
            return [];
        var way = new List<TilePosition> { from };
        while (way[^1] != to)
            way.Add(
                TilePosition
                    .Steps.Select(step => way[^1] + step)
                    .First(cell => left.GetValueOrDefault(cell, int.MaxValue) < left[way[^1]])
            );
        return way;
    }

    public Template? GetTilePrefab(TileType type) => Array.Find(mTileData, data => data._Type == type)?._Object;

    public void ClearAllTiles()
    {
        foreach (var tile in All())
            Destroy(tile.pObject);
        pTiles = null;
    }

    /// <summary>All tiles, row by row.</summary>
    public IEnumerable<Tile> All() => pTiles?.Cast<Tile>() ?? [];

    private bool IsInside(int row, int column) => row >= 0 && row < pRows && column >= 0 && column < pColumns;

    private Tile MakeTile(TilePosition position, TileType type)
    {
        var template = GetTilePrefab(type == TileType.EMPTY ? TileType.CONTENT : type)
            ?? throw new InvalidOperationException($"There is no tile for {type}.");
        var made = template.Copy(Owner);
        if (pTileSize == default && made.Get<AnswerTile>() is { } measured)
            pTileSize = measured.pBackgroundSize * _ScaleFactore;
        made.Transform.LocalScale = new Vector3(_ScaleFactore);
        made.Transform.Position = new Vector3(GetWorldPosition(position), Transform.Position.Z);
        return new Tile(position, type, made);
    }
}
