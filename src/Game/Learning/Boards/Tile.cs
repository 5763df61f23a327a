namespace ZVQMiniGames;

/// <summary>Tile of a board, with the object on it and its state during pathfinding.</summary>
public class Tile
{
    private Action<Tile>? mTypeChangedAction;
    private string? mType;

    public Tile() { }

    public Tile(int row, int col, Vector3 position, SceneObject? template, string? type)
    {
        pIndex = new TileIndex(row, col);
        mType = type;
        pSceneObject = template == null ? new SceneObject("") : template.Copy();
        pSceneObject.Name = pIndex.ToString();
        pSceneObject.Transform.LocalPosition = position;
    }

    public TileIndex pIndex { get; set; }

    /// <summary>Index of the second tile under a piece that covers two.</summary>
    public TileIndex pLinkedTileIndex { get; set; }
    public SceneObject pSceneObject { get; set; } = null!;
    public SceneObject? pObjectOnTile { get; set; }
    public bool pIsWalkable { get; set; } = true;

    /// <summary>Pathfinding: cost from the start to this tile.</summary>
    public float pGCost { get; set; }

    /// <summary>Pathfinding: estimated cost from this tile to the goal.</summary>
    public float pHCost { get; set; }

    /// <summary>Pathfinding: estimated cost of the whole path through this tile.</summary>
    public float pFCost => pHCost + pGCost;

    /// <summary>Pathfinding: previous tile on the path.</summary>
    public Tile? pParentTileDuringPathFind { get; set; }
    public object? pData { get; set; }

    public Vector3 pPosition => pSceneObject.Transform.Position;
    public Vector3 pLocalPosition => pSceneObject.Transform.LocalPosition;

    /// <summary>Type of the tile. Changing it notifies the registered callbacks.</summary>
    public string? pType
    {
        get => mType;
        set
        {
            if (value == mType)
                return;
            mType = value;
            mTypeChangedAction?.Invoke(this);
        }
    }

    public void RegisterTypeChangeCallback(Action<Tile>? callback) => mTypeChangedAction += callback;

    public void UnregisterTypeChangeCallback(Action<Tile>? callback) => mTypeChangedAction -= callback;

    public bool IsNeighbour(Tile other, bool ignoreDiagonal)
    {
        var way = pIndex - other.pIndex;
        return way.pSqrMagnitude == 1 || !ignoreDiagonal && Math.Abs(way._Row) == 1 && Math.Abs(way._Col) == 1;
    }
}
