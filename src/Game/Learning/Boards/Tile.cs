namespace ZVQMiniGames;

/// <summary>One place of a board, with what stands on it and what a search for a path notes.</summary>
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

    /// <summary>The other half of a piece that covers two tiles.</summary>
    public TileIndex pLinkedTileIndex { get; set; }
    public SceneObject pSceneObject { get; set; } = null!;
    public SceneObject? pObjectOnTile { get; set; }
    public bool pIsWalkable { get; set; } = true;

    /// <summary>From the start, to the goal, and both.</summary>
    public float pGCost { get; set; }
    public float pHCost { get; set; }
    public float pFCost => pHCost + pGCost;
    public Tile? pParentTileDuringPathFind { get; set; }
    public object? pData { get; set; }

    public Vector3 pPosition => pSceneObject.Transform.Position;
    public Vector3 pLocalPosition => pSceneObject.Transform.LocalPosition;

    /// <summary>A change is told.</summary>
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
