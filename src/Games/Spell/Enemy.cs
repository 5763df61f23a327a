namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Base of everything on a tile that reacts to the hopper.</summary>
public class Enemy : ZVBehaviour
{
    public TileIndex _Position;

    protected BoardManager mBoardManager;
    protected Character mCharacter;

    public virtual void Spawn() { }

    public virtual void Move() { }

    /// <summary>Movement and speed have no effect: the enemies of this game stand still.</summary>
    public virtual void Initialize(
        BoardManager boardManager,
        Character character,
        TileIndex index,
        EnemyMovementType movementType,
        float speed
    )
    {
        mBoardManager = boardManager;
        mCharacter = character;
        _Position = index;
    }

    public virtual void SetPosition(TileIndex index) => _Position = index;

    /// <summary>Message from the hopper when it lands on this tile.</summary>
    public virtual void OnCollisionWithPlayer(SceneObject character) { }
}
