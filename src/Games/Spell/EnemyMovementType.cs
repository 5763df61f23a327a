namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>How an enemy moves. Only stationary ones are used.</summary>
public enum EnemyMovementType
{
    STATIONARY = 0,
    MOVING = 1,
}
