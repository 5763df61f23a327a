namespace ZVQMiniGames.Dominoes;

using DEZidaz.Tween;

/// <summary>
/// The board: a grid of cells on the table. Dominoes can only be placed in its slots, each of which has two neighboring cells.
/// </summary>
[SceneRecord]
public class Board : Grid
{
    /// <summary>Stands for "no cell", as no cell of the board has this index.</summary>
    public static readonly TileIndex Nowhere = new(-1, -1);

    private const float Faint = .35f;

    /// <summary>Template of the marker for a free slot.</summary>
    public Template? m_DominoPlaceholderTemplate;

    /// <summary>Cells of all slots.</summary>
    private readonly List<Tile> mSlotTiles = [];

    /// <summary>Cells of the free slots.</summary>
    private readonly List<Tile> mOpenTiles = [];

    /// <summary>Slots from the board's file. Emptied while the slots are drawn.</summary>
    public List<DominoTile> pDominoTilesData { get; set; } = [];

    public IReadOnlyList<Tile> pOpenTiles => mOpenTiles;

    public bool IsFilled => mOpenTiles.Count == 0;

    public override void Create(Action<Tile>? onTypeChanged)
    {
        base.Create(onTypeChanged);
        DrawShapeOnBoard();
    }

    /// <summary>Hides the cell, as only those that belong to a slot are shown.</summary>
    public override void CreateObjectOnTile(Tile tile)
    {
        base.CreateObjectOnTile(tile);
        tile.pSceneObject.Active = false;
    }

    public void DrawShapeOnBoard()
    {
        while (pDominoTilesData is [var slot, ..])
        {
            var first = GetTile(slot.pIndex)!;
            var second = GetTile(slot.pLinkedTileIndex)!;
            first.pLinkedTileIndex = second.pIndex;
            second.pLinkedTileIndex = first.pIndex;
            if (m_DominoPlaceholderTemplate != null)
            {
                var mark =
                    first.pObjectOnTile =
                    second.pObjectOnTile =
                        m_DominoPlaceholderTemplate.Copy(mGridContainer);
                mark.Transform.Position = (first.pPosition + second.pPosition) / 2;
                if (slot.pOrientation == DominoOrientation.Vertical)
                    mark.Transform.LocalEuler = new Vector3(0, 90, 0);
            }
            mSlotTiles.AddRange([first, second]);
            pDominoTilesData.RemoveRange(0, Math.Min(2, pDominoTilesData.Count));
        }
        Clear();
    }

    /// <summary>Frees all slots.</summary>
    public void Clear()
    {
        mOpenTiles.Clear();
        mOpenTiles.AddRange(mSlotTiles);
        foreach (var tile in mOpenTiles)
            Show(tile, true);
    }

    /// <summary>Marks a cell as covered by a domino.</summary>
    public void Remove(Tile tile)
    {
        mOpenTiles.Remove(tile);
        Show(tile, false);
    }

    /// <summary>Returns the free cell next to another one, or null.</summary>
    public Tile? GetValidNeighbourTile(TileIndex index)
    {
        foreach (var neighbour in GetTile(index) is { } tile ? GetAllNearestNeighbourIndices(tile, false) : [])
            if (GetTile(neighbour) is { } free && mOpenTiles.Contains(free))
                return free;
        return null;
    }

    public bool IsValidNeighbourFound(TileIndex index) => GetValidNeighbourTile(index) != null;

    /// <summary>Returns the half of a domino that covers a cell.</summary>
    public Pips GetPips(TileIndex index) => (Pips)GetTile(index)!.pData!;

    public bool IsUpright(Tile tile) => tile.pIndex._Row != tile.pLinkedTileIndex._Row;

    /// <summary>Fades the free slots, except for those where the chain can go on.</summary>
    public void ShowOpenEnds(IReadOnlyList<TileIndex> openEnds)
    {
        foreach (var tile in mOpenTiles)
            Mark(tile, Faint);
        foreach (var end in openEnds)
            if (GetValidNeighbourTile(end) is { } free)
                Mark(free, 1);
    }

    private static void Show(Tile tile, bool isFree)
    {
        tile.pSceneObject.Active = isFree;
        if (tile.pObjectOnTile != null)
            tile.pObjectOnTile.Active = isFree;
    }

    private static void Mark(Tile tile, float alpha)
    {
        if (tile.pObjectOnTile != null)
            tile.pObjectOnTile.GetBelow<SpriteRenderer>()!.SetAlpha(alpha);
    }
}
