namespace ZVQMiniGames.Chompel.Book;

/// <summary>Sits on a free tile and startles the creature that touches it.</summary>
public class Enemy : ZVBehaviour
{
    public EnemyType _EnemyType;

    /// <summary>The way of an enemy that walks; no board has one.</summary>
    public TilePosition _Position;
    public TilePosition _EndPosition;
    public Direction _MovementDirection = Direction.NONE;
    public bool _MoveBack;
    public float _Speed;
    public bool _IsEnabled;

    protected TileManager mTileManager;
    protected Character mCharacter;

    public virtual void Move() { }

    /// <summary>False if there is no place for it.</summary>
    public virtual bool Initialize(TileManager tileManager, float speed, Character character)
    {
        mTileManager = tileManager;
        mCharacter = character;
        _Speed = speed;
        _IsEnabled = true;
        return Spawn();
    }

    /// <summary>Whether every answer can still be reached with a wall at a cell. What holds or moves the creature counts as a wall, too.</summary>
    public bool CanAvatarReachAllContent(TilePosition avatar, int row, int column)
    {
        var reached = FindReach(avatar, new TilePosition(row, column));
        return mTileManager.GetAllContentTilesPosition().TrueForAll(reached.ContainsKey);
    }

    protected override void OnFlatTriggerEnter(FlatCollider other)
    {
        if (other.Owner.Tag == Constants.TAG_CHARACTER)
            other.Owner.Send("TakeHit", Owner);
    }

    private Dictionary<TilePosition, int> FindReach(TilePosition avatar, TilePosition wall) =>
        Reach.From(avatar, mTileManager.pRows, mTileManager.pColumns, cell =>
            cell == wall || mTileManager.IsSpecialTile(cell._Row, cell._Column)
        );

    /// <summary>Who comes out of a hole finds a way from there, wherever that is.</summary>
    private bool CutsNothingOff(TilePosition start, TilePosition place) =>
        FindReach(start, place).Count
        == mTileManager.All().Count(tile => !mTileManager.IsSpecialTile(tile.pPosition._Row, tile.pPosition._Column))
            - 1;

    private bool Spawn()
    {
        var start = mCharacter.pStartPosition;
        var free = mTileManager
            .All()
            .Where(tile =>
                tile.pType == TileType.EMPTY
                && tile.pPosition != start
                && tile.pPosition != mCharacter._CurrentPosition
                && CanAvatarReachAllContent(start, tile.pPosition._Row, tile.pPosition._Column)
                && CutsNothingOff(start, tile.pPosition)
            )
            .ToArray();
        if (free.Length == 0)
            return false;
        var place = free[Chance.Range(0, free.Length)].pPosition;
        mTileManager.UpdateTileType(place._Row, place._Column, TileType.STATIONARY_ENEMY);
        Transform.Position = new Vector3(mTileManager.GetWorldPosition(place), mTileManager.Transform.Position.Z - .2f);
        return true;
    }
}
