namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Lays a new board for each question: letters anywhere, and obstacles that cut nothing off.</summary>
public class BoardManager : ZVBehaviour
{
    private const string AnswerTemplate = "PfTileAnswer";

    public Board m_BoardInfo = new();
    public Camera m_MainCamera;

    private readonly List<TileIndex> mTilesPosition = [], mContentTiles = [], mObstacleTiles = [];

    public Board pBoard => m_BoardInfo;

    /// <summary>The start stays free. What finds no place is left out, so the needed answers come first.</summary>
    public void GenerateMapData(LevelData level, List<Answer> answers, TileData[] templates, TileIndex start)
    {
        Reset();
        ShuffleTilePos(start);
        foreach (var answer in answers)
        {
            if (!GetRandomPosition(out var place)) break;
            mContentTiles.Add(place);
            Put(place, AnswerTemplate, templates, TileType.Walkable).Get<TileContent>()!.SetAnswer(answer);
        }
        var blocked = new bool[pBoard.pInfo.pMaxRow, pBoard.pInfo.pMaxCol];
        foreach (var obstacle in level._Obstacles)
        {
            while (GetRandomPosition(out var place))
            {
                blocked[place._Row, place._Col] = true;
                if (pBoard.IsFullyAccessible(blocked, start, mObstacleTiles.Count + 1))
                {
                    mObstacleTiles.Add(place);
                    Put(place, obstacle._Name, templates, obstacle._Type);
                    // Ways that the game finds by itself lead round bees, too.
                    pBoard.GetTile(place)!.pIsWalkable = false;
                    break;
                }
                blocked[place._Row, place._Col] = false;
            }
        }
    }

    public void ShuffleTilePos(TileIndex ignoreIndex)
    {
        mTilesPosition.Clear();
        mTilesPosition.AddRange(pBoard.pTiles.Cast<Tile>().Select(tile => tile.pIndex).Where(index => index != ignoreIndex));
        Utilities.Shuffle(mTilesPosition);
    }

    public bool GetRandomPosition(out TileIndex index)
    {
        index = mTilesPosition.FirstOrDefault();
        if (mTilesPosition.Count == 0) return false;
        mTilesPosition.RemoveAt(0);
        return true;
    }

    /// <summary>Where this answer lies, munched or not; -1 -1 if nowhere.</summary>
    public TileIndex GetTileIndex(Answer answer) =>
        mContentTiles.Where(index => pBoard.GetTile(index)!.pObjectOnTile!.Get<TileContent>()!.pAnswer == answer).DefaultIfEmpty(new TileIndex(-1, -1)).First();

    /// <summary>It is gone for the child, but its tile stays taken until the next board.</summary>
    public void ClearTileContent(TileIndex index)
    {
        if (pBoard.GetTile(index)?.pObjectOnTile.OrNull() is { } content) content.Active = false;
    }

    public void Reset()
    {
        foreach (var index in mContentTiles.Concat(mObstacleTiles))
        {
            var tile = pBoard.GetTile(index)!;
            Destroy(tile.pObjectOnTile!);
            (tile.pObjectOnTile, tile.pType, tile.pIsWalkable) = (null, "", true);
        }
        mContentTiles.Clear();
        mObstacleTiles.Clear();
    }

    /// <param name="point">Counted from the upper left, as gestures are.</param>
    public Tile? GetTileFromScreenPosition(Vector2 point)
    {
        var place = m_MainCamera.ScreenToWorld(new Vector3(point.X, Screen.Height - point.Y, -m_MainCamera.Transform.Position.Z));
        var (width, height) = (pBoard.pInfo.pTileWidth / 2, pBoard.pInfo.pTileHeight / 2);
        return pBoard.pTiles.Cast<Tile>().FirstOrDefault(tile => Math.Abs(tile.pPosition.X - place.X) <= width && Math.Abs(tile.pPosition.Y - place.Y) <= height);
    }

    private SceneObject Put(TileIndex index, string name, TileData[] templates, TileType type)
    {
        var tile = pBoard.GetTile(index)!;
        var template = Array.Find(templates, data => data._Name == name) ?? throw new InvalidOperationException($"There is no {name} for the board.");
        // The type's change is told, and then the object has to stand there.
        tile.pObjectOnTile = template._Object.Copy(tile.pSceneObject);
        tile.pType = $"{type}";
        return tile.pObjectOnTile;
    }
}
