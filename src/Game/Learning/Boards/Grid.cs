namespace ZVQMiniGames;

using System.Globalization;

/// <summary>Board of tiles in rows and columns, centered on its position.</summary>
[SceneRecord]
public class Grid
{
    public Info m_Info = new();

    protected SceneObject? mGridContainer;

    public Info pInfo => m_Info;

    /// <summary>Tiles by row and column; row 0 is at the bottom.</summary>
    public Tile[,] pTiles { get; set; } = new Tile[0, 0];

    /// <summary>Calculates the position of a tile in a layout centered on the origin.</summary>
    public static void GetTilePosition(
        int rows,
        int columns,
        float width,
        float height,
        TileIndex index,
        out Vector2 position,
        Vector2 spacing
    )
    {
        var step = new Vector2(width, height) + spacing;
        position = step * (new Vector2(index._Col, index._Row) - new Vector2(columns - 1, rows - 1) / 2);
    }

    /// <summary>Creates the tiles. The callback runs whenever the type of a tile changes.</summary>
    public virtual void Create(Action<Tile>? onTypeChanged)
    {
        if (mGridContainer == null)
            mGridContainer = new SceneObject(m_Info.m_GridName);
        pTiles = new Tile[m_Info.m_MaxRow, m_Info.m_MaxCol];
        for (var row = 0; row < m_Info.m_MaxRow; row++)
        {
            for (var col = 0; col < m_Info.m_MaxCol; col++)
            {
                GetTilePosition(
                    m_Info.m_MaxRow,
                    m_Info.m_MaxCol,
                    m_Info.m_TileWidth,
                    m_Info.m_TileHeight,
                    new TileIndex(row, col),
                    out var place,
                    m_Info.m_TileSpacing
                );
                var position =
                    m_Info.m_Orientation == Orientation.XY ? new Vector3(place, 0) : new Vector3(place.X, 0, place.Y);
                var tile = pTiles[row, col] = new Tile(row, col, position, m_Info._TileTemplate, "");
                tile.pSceneObject.SetParent(mGridContainer);
                tile.RegisterTypeChangeCallback(onTypeChanged);
                CreateObjectOnTile(tile);
            }
        }
        mGridContainer.Transform.LocalPosition = m_Info.m_GridPosition;
    }

    /// <summary>Override to place an object on each new tile.</summary>
    public virtual void CreateObjectOnTile(Tile tile) { }

    public Tile? GetTile(TileIndex index) => IsValidIndex(index) ? pTiles[index._Row, index._Col] : null;

    public bool IsValidIndex(TileIndex index) => IsValidIndex(index._Row, index._Col);

    public bool IsValidIndex(int row, int col) =>
        row >= 0 && row < pTiles.GetLength(0) && col >= 0 && col < pTiles.GetLength(1);

    /// <summary>Returns the neighbors of a tile, row by row.</summary>
    public TileIndex[] GetAllNearestNeighbourIndices(Tile tile, bool includeDiagonal)
    {
        var found = new List<TileIndex>();
        for (var row = -1; row <= 1; row++)
        {
            for (var col = -1; col <= 1; col++)
            {
                var way = new TileIndex(row, col);
                if (way.pSqrMagnitude is 1 || includeDiagonal && way.pSqrMagnitude == 2)
                    found.Add(tile.pIndex + way);
            }
        }
        return [.. found.Where(IsValidIndex)];
    }

    /// <summary>Parses the object name of a tile ("row column"). Returns (-1, -1) for any other name.</summary>
    public TileIndex NameToIndex(string name) =>
        name.Split(' ') is [var row, var col]
        && int.TryParse(row, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var rowNumber)
        && int.TryParse(col, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var colNumber)
            ? new TileIndex(rowNumber, colNumber)
            : new TileIndex(-1, -1);

    /// <summary>Flood fill: true if all free tiles can be reached from the start without diagonal steps.</summary>
    public bool IsFullyAccessible(bool[,] blocked, TileIndex start, int obstacleCount)
    {
        var visited = new HashSet<TileIndex> { start };
        var open = new Queue<TileIndex>(visited);
        while (open.TryDequeue(out var place))
        {
            foreach (var way in new TileIndex[] { new(-1, 0), new(0, -1), new(0, 1), new(1, 0) })
            {
                var next = place + way;
                var isInside =
                    next._Row >= 0
                    && next._Row < blocked.GetLength(0)
                    && next._Col >= 0
                    && next._Col < blocked.GetLength(1);
                if (isInside && !blocked[next._Row, next._Col] && visited.Add(next))
                    open.Enqueue(next);
            }
        }
        return visited.Count == m_Info.m_MaxRow * m_Info.m_MaxCol - obstacleCount;
    }

    /// <summary>Layout of a board: its size, its tiles and the gaps between them.</summary>
    [SceneRecord]
    public class Info
    {
        public string m_GridName = "Grid";
        public Vector3 m_GridPosition;
        public int m_MaxRow = 1;
        public int m_MaxCol = 1;
        public float m_TileWidth = 1;
        public float m_TileHeight = 1;

        /// <summary>Gaps between columns (X) and between rows (Y).</summary>
        public Vector2 m_TileSpacing;
        public StartPoint m_StartPoint;
        public Orientation m_Orientation;
        public SceneObject? _TileTemplate;

        public string pGridName => m_GridName;
        public Vector3 pGridPosition => m_GridPosition;
        public int pMaxRow => m_MaxRow;
        public int pMaxCol => m_MaxCol;
        public float pTileWidth => m_TileWidth;
        public float pTileHeight => m_TileHeight;
        public Vector2 pTileSpacing => m_TileSpacing;
        public StartPoint pStartPoint => m_StartPoint;
        public Orientation pOrientation => m_Orientation;
    }
}
