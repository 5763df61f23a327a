namespace ZVQMiniGames.Chompel.Book;

/// <summary>Enemy in Munch: sits on a free tile and scares the creature that touches it, which costs a life.</summary>
public class Enemy : ZVBehaviour
{
    public EnemyType _EnemyType;

    /// <summary>Path of a moving enemy. Unused: all enemies stay where they are.</summary>
    public TilePosition _Position;
    public TilePosition _EndPosition;
    public Direction _MovementDirection = Direction.NONE;
    public bool _MoveBack;
    public float _Speed;
    public bool _IsEnabled;

    protected TileManager mTileManager;
    protected Character mCharacter;

    public virtual void Move() { }

    /// <summary>Places the enemy on the board. Returns false if no tile is suitable.</summary>
    public virtual bool Initialize(TileManager tileManager, float speed, Character character)
    {
        mTileManager = tileManager;
        mCharacter = character;
        _Speed = speed;
        _IsEnabled = true;
        return Spawn();
    }

    /// <summary>
    /// Returns true if every answer stays reachable with a wall at the given cell. Sticky tiles and portals count as walls, too.
    /// </summary>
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

    /// <summary>
    /// Returns true if an enemy on this cell leaves all free tiles connected, so that a creature coming out of a portal is never trapped.
    /// </summary>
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
