namespace ZVQMiniGames.Sequence.ChompelSpelling;

public class EnemySticky : Enemy
{
    /// <summary>Seconds.</summary>
    public float m_StickDuration = 3;

    public override void OnCollisionWithPlayer(Character character) => character.Stuck(m_StickDuration);
}
