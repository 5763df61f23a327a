namespace ZVQMiniGames.Sequence.ChompelSpelling;

public class EnemySticky : Enemy
{
    /// <summary>Seconds.</summary>
    public float m_StickDuration = 5;

    public override void OnCollisionWithPlayer(SceneObject character) => character.Send("Stuck", m_StickDuration);
}
