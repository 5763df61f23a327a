namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>A burrow that comes out somewhere else.</summary>
public class EnemyPortal : Enemy
{
    public override void OnCollisionWithPlayer(Character character) => character.Disappear();
}
