namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A burrow that comes out somewhere else.</summary>
public class EnemyPortal : Enemy
{
    public override void OnCollisionWithPlayer(SceneObject character) => character.Send("Disappear");
}
