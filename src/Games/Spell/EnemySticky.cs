namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Sticky tile that holds the hopper for a while.</summary>
public class EnemySticky : Enemy
{
    /// <summary>In seconds.</summary>
    public float m_StickDuration = 5;

    public override void OnCollisionWithPlayer(SceneObject character) => character.Send("Stuck", m_StickDuration);
}
