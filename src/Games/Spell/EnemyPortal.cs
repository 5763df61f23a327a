namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Burrow that leads to another tile.</summary>
public class EnemyPortal : Enemy
{
    public override void OnCollisionWithPlayer(SceneObject character) => character.Send("Disappear");
}
