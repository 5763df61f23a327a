namespace ZVQMiniGames.Sequence.ChompelSpelling;

public enum EnemyMovementType
{
    STATIONARY = 0,
    MOVING = 1,
}
