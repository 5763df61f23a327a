namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Builds a new board for each question: letters on random tiles, and obstacles that cut off no other tile.</summary>
public class BoardManager : ZVBehaviour
{
    private const string AnswerTemplate = "PfTileAnswer";

    public Board m_BoardInfo = new();
    public Camera m_MainCamera;

    /// <summary>Greatest distance from the camera at which the raycast finds a touched tile.</summary>
    public int m_RaycastDistance = 20;
    public LayerMask m_LayerMask = LayerMask.Rays;

    private readonly List<TileIndex> mTilesPosition = [];
    private readonly List<TileIndex> mContentTiles = [];
    private readonly List<TileIndex> mObstacleTiles = [];
    private TileData[] mTileData = [];
    private LevelData mLevelData = new();

    public Board pBoard => m_BoardInfo;

    /// <summary>Shuffles all tiles but one for <see cref="GetRandomPosition"/>, which draws each of them once.</summary>
    public void ShuffleTilePos(TileIndex ignoreIndex)
    {
        mTilesPosition.Clear();
        mTilesPosition.AddRange(
            pBoard.pTiles.Cast<Tile>().Select(tile => tile.pIndex).Where(index => index != ignoreIndex)
        );
        Utilities.Shuffle(mTilesPosition);
    }

    public bool GetRandomPosition(out TileIndex index)
    {
        index = mTilesPosition.FirstOrDefault();
        if (mTilesPosition.Count == 0)
            return false;
        mTilesPosition.RemoveAt(0);
        return true;
    }

    /// <summary>
    /// Places answers and obstacles on the shuffled tiles, around the same start tile. Whatever finds no place is left out.
    /// </summary>
    public void GenerateMapData(
        LevelData level,
        int answerCount,
        List<TileType> obstacleTypes,
        TileData[] templates,
        TileIndex ignoreIndex
    )
    {
        Reset();
        mLevelData = level;
        mTileData = templates;
        while (mContentTiles.Count < answerCount && GetRandomPosition(out var place))
            mContentTiles.Add(place);
        var blocked = new bool[pBoard.pInfo.pMaxRow, pBoard.pInfo.pMaxCol];
        while (mObstacleTiles.Count < obstacleTypes.Count && GetRandomPosition(out var place))
        {
            blocked[place._Row, place._Col] = place != ignoreIndex && Leaves(place);
            if (blocked[place._Row, place._Col])
                mObstacleTiles.Add(place);
        }
        GenerateContent(mContentTiles);
        GenerateObstacles(mObstacleTiles);

        // Returns true if every other tile can still be reached.
        bool Leaves(TileIndex place)
        {
            blocked[place._Row, place._Col] = true;
            return pBoard.IsFullyAccessible(blocked, ignoreIndex, mObstacleTiles.Count + 1);
        }
    }

    public void GenerateContent(List<TileIndex> places)
    {
        foreach (var place in places)
        {
            var tile = Put(place, AnswerTemplate);
            if (tile.pObjectOnTile != null)
            {
                tile.pObjectOnTile.Transform.LocalScale = Vector3.One;
                tile.pObjectOnTile.Send("EnableContent", argument: false);
            }
            tile.pType = nameof(TileType.Walkable);
            tile.pIsWalkable = true;
        }
    }

    /// <summary>Places the level's obstacles on the given tiles, in the same order.</summary>
    public void GenerateObstacles(List<TileIndex> places)
    {
        for (var i = 0; i < places.Count; i++)
        {
            // Create the object first: setting the type raises an event that expects it there.
            var tile = Put(places[i], mLevelData._Obstacles[i]._Name);
            tile.pType = $"{mLevelData._Obstacles[i]._Type}";
            // Pathfinding has to avoid enemies, too.
            tile.pIsWalkable = false;
        }
    }

    /// <summary>Puts the answers on the letter tiles, in order, as far as there are tiles.</summary>
    public void DisplayContent(List<Answer>? answers)
    {
        var next = 0;
        foreach (var place in mContentTiles)
        {
            if (next >= (answers?.Count ?? 0))
                return;
            if (pBoard.GetTile(place)!.pObjectOnTile.OrNull() is not { } content)
                continue;
            content.Get<TileContent>()!.SetAnswer(answers![next++]);
            content.Send("EnableContent", argument: true);
        }
    }

    /// <summary>Tile of an answer, even if it has been munched; (-1, -1) if it isn't on the board.</summary>
    public TileIndex GetTileIndex(Answer? answer)
    {
        foreach (var place in mContentTiles)
            if (
                answer != null
                && pBoard.GetTile(place)!.pObjectOnTile.OrNull()?.Get<TileContent>() is { } content
                && content.pAnswer == answer
            )
                return place;
        return new TileIndex(-1, -1);
    }

    public Template? GetObjectForTile(string name) => Array.Find(mTileData, data => data._Name == name)?._Object;

    public void ResetTile(TileIndex index)
    {
        if (pBoard.GetTile(index) is not { } tile || tile.pObjectOnTile.OrNull() is not { } content)
            return;
        Destroy(content);
        tile.pObjectOnTile = null;
        tile.pType = "";
        tile.pIsWalkable = true;
    }

    public void Reset()
    {
        foreach (var index in mContentTiles.Concat(mObstacleTiles))
            ResetTile(index);
        mContentTiles.Clear();
        mObstacleTiles.Clear();
    }

    /// <summary>Hides what lies on a tile. Unless it is destroyed, it occupies the tile until the next board.</summary>
    public void ClearTileContent(TileIndex index, bool destroy)
    {
        if (pBoard.GetTile(index) is not { } tile || tile.pObjectOnTile.OrNull() is not { } content)
            return;
        content.Active = false;
        tile.pIsWalkable = true;
        if (!destroy)
            return;
        Destroy(content);
        tile.pObjectOnTile = null;
    }

    /// <param name="point">Screen coordinates from the upper left, as gestures report them.</param>
    public Tile? GetTileFromScreenPosition(Vector2 point)
    {
        var ray = m_MainCamera.ScreenRay(new Vector2(point.X, Screen.Height - point.Y));
        var hit = FlatWorld
            .OnRay(ray, m_LayerMask)
            .Find(collider => collider.Transform.Position.Z - ray.Origin.Z <= m_RaycastDistance);
        return hit == null ? null : pBoard.GetTile(pBoard.NameToIndex(hit.Owner.Name));
    }

    private Tile Put(TileIndex index, string name)
    {
        var tile = pBoard.GetTile(index)!;
        if (GetObjectForTile(name) is { } template)
            tile.pObjectOnTile = template.Copy(tile.pSceneObject);
        else
            ZVDebug.LogError($"There is no {name} for the board.");
        return tile;
    }
}
